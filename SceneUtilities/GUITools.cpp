/*
 * Wraps ImGui in labelled fields, foldouts, boxes and list editors, which are drawn anew in each
 * pass and report a change by returning true. Text fields go through Type, which hands a text over
 * when the typing ends and not at each key; number, colour and asset fields build on it. Section,
 * Narrow and Scope undo their change to ImGui's state when they go out of scope, so they must be
 * nested. List editors hold a pressed button's action back until the rows are drawn. Fields tell
 * themselves apart by their label, so equal labels need an outer Scope.
 */
#include "SceneUtilities/GUITools.hpp"

#include "Engine/Render/GuiPass.hpp"
#include "SceneUtilities/Prefs.hpp"

#include <charconv>
#include <fmt/format.h>
#include <imgui.h>
#include <imgui_internal.h>
#include <imgui_stdlib.h>
#include <map>

namespace Corvanne::Utilities {

namespace {

constexpr float BoxPadding = 5;

// Takes both ends, since a string_view need not end in a null, and a % in the text stays as it is.
void Text(std::string_view text) { ImGui::TextUnformatted(text.data(), text.data() + text.size()); }

// What is being typed. It is kept here because another control that is pressed ends the typing without a word, and if
// that is a field further up, its own typing has begun by then.
struct Typing {
    // Frame in which the field was last seen active.
    int pass = 0;
    std::string text;
};
std::map<ImGuiID, Typing> typings; // by field
bool wasEntered = false;           // the typing that ended last

// True when the typing has ended with another text.
bool Type(std::string_view label, std::string& text)
{
    // The name is the same for all fields, so the caller's Scope must set them apart.
    auto field = ImGui::GetID("##text");
    bool wasActive = ImGui::GetActiveID() == field;
    wasEntered = false;
    // InputText works on a copy; the caller's text stays as it was until the typing ends.
    auto typed = text;
    ImGui::SetNextItemWidth(-1);
    ImGui::InputText("##text", &typed, ImGuiInputTextFlags_AutoSelectAll);
    GuiPass::Mark(label);
    bool isActive = ImGui::GetActiveID() == field;
    // Also stored in the pass in which the typing ends, so that the last key isn't lost.
    if (wasActive || isActive)
        typings[field] = {ImGui::GetFrameCount(), typed};
    if (isActive || !typings.contains(field))
        return false;
    auto last = typings.extract(field).mapped();
    // Asked of this field only if it was active, as Enter may have been meant for another. It is
    // set even if the text didn't change.
    wasEntered = wasActive && ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter), false);
    // A field that was hidden in between has missed its end, and its text is dropped. Typed in
    // pass 40 and drawn in 41, it counts; drawn again only in 42, it doesn't.
    if (last.pass < ImGui::GetFrameCount() - 1 || last.text == text)
        return false;
    text = last.text;
    return true;
}

std::string_view Trimmed(std::string_view text)
{
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front())))
        text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back())))
        text.remove_suffix(1);
    // from_chars accepts a minus but no plus.
    if (text.starts_with('+'))
        text.remove_prefix(1);
    return text;
}

template <class T>
std::optional<T> Parse(std::string text)
{
    // Lets a comma serve as the decimal sign: "1,5" is read as 1.5.
    std::ranges::replace(text, ',', '.');
    auto number = Trimmed(text);
    T value{};
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), value);
    // The whole text must be a number that fits T. "12a" is refused, "1.5" is too for an integer,
    // and so is "300" for a std::uint8_t.
    if (error != std::errc() || end != number.data() + number.size())
        return std::nullopt;
    if constexpr (std::is_floating_point_v<T>)
        if (std::isnan(value)) // could be neither shown in the game nor saved
            return std::nullopt;
    return value;
}

// A page that fails may have left something open.
void CloseAfterFailure(const OpenGui& inside)
{
    // Above zero while a destructor runs because an exception is passing through.
    if (std::uncaught_exceptions() > 0)
        inside.Close();
}

} // namespace

// ---- Layout

GUITools::Section::Section(std::string_view title)
{
    auto window = ImGui::GetCurrentWindow();
    auto corner = ImGui::GetCursorScreenPos();
    _corner = {corner.x, corner.y};
    // The right edge is moved in for as long as the section lives, so that fields which fill the
    // row stay inside the frame.
    _right = window->ContentRegionRect.Max.x;
    window->ContentRegionRect.Max.x -= BoxPadding;
    ImGui::SetCursorScreenPos({corner.x + BoxPadding, corner.y + BoxPadding});
    ImGui::BeginGroup();
    if (!title.empty())
        Text(title);
    _inside = {};
}

GUITools::Section::~Section()
{
    // Comes first, since EndGroup must meet the BeginGroup of this section.
    CloseAfterFailure(_inside);
    ImGui::EndGroup();
    auto bottom = ImGui::GetItemRectMax().y + BoxPadding;
    ImGui::GetCurrentWindow()->ContentRegionRect.Max.x = _right;
    // The frame is drawn last because its height is known only now.
    ImGui::GetWindowDrawList()->AddRect({_corner.x, _corner.y}, {_right, bottom}, ImGui::GetColorU32(ImGuiCol_Border),
                                        3);
    ImGui::Dummy({1, 1});
}

// Moves the window's right edge in until the destructor restores it. Nested ones must end in
// reverse order.
GUITools::Narrow::Narrow(float width) : _edge(ImGui::GetCurrentWindow()->ContentRegionRect.Max.x), _before(_edge)
{
    _edge -= width;
}
GUITools::Narrow::~Narrow() { _edge = _before; }

GUITools::Scope::Scope(std::string_view name)
{
    ImGui::PushID(std::string(name).c_str());
    _inside = {};
}

GUITools::Scope::Scope(int number)
{
    ImGui::PushID(number);
    _inside = {};
}

GUITools::Scope::~Scope()
{
    CloseAfterFailure(_inside);
    ImGui::PopID();
}

void GUITools::Title(std::string_view text)
{
    ImGui::PushStyleColor(ImGuiCol_Text, ImVec4(1, 0.86f, 0.5f, 1));
    Text(text);
    ImGui::PopStyleColor();
}

void GUITools::Space(float height) { ImGui::Dummy({1, height}); }

void GUITools::Separation(Color color)
{
    ImGui::PushStyleColor(ImGuiCol_Separator, ImVec4(color.r, color.g, color.b, color.a));
    ImGui::Separator();
    ImGui::PopStyleColor();
}

void GUITools::Draw(const Decoration& decoration)
{
    switch (decoration.kind) {
    case Decoration::Kind::Label: {
        // A size of 26 gives scale 2. It is set before the width is measured, or the centring
        // would be off, and reset afterwards because it stays with the window. A text wider than
        // the row starts at the left.
        ImGui::SetWindowFontScale(decoration.size / 13);
        auto width = ImGui::CalcTextSize(decoration.text.c_str()).x;
        ImGui::SetCursorPosX(ImGui::GetCursorPosX() + std::max(0.f, (RowWidth() - width) / 2));
        Title(decoration.text);
        return ImGui::SetWindowFontScale(1);
    }
    case Decoration::Kind::Space:
        return Space(decoration.size);
    case Decoration::Kind::Separator:
        // A text that is no colour gives a default one.
        Separation(Color::Parse(decoration.text).value_or(Color{}));
        return Space(15);
    }
}

void GUITools::Beside() { ImGui::SameLine(); }
// Counted from the cursor, so it shrinks inside a Section or Narrow.
float GUITools::RowWidth() { return ImGui::GetContentRegionAvail().x; }

bool GUITools::DrawButton(std::string_view label, float width)
{
    std::string text(label);
    // The true leaves out what follows "##", which ImGui doesn't show.
    auto needed = ImGui::CalcTextSize(text.c_str(), nullptr, true).x + 2 * ImGui::GetStyle().FramePadding.x;
    // Zero lets ImGui choose the width. Any other width is a minimum that grows with the label.
    bool pressed = ImGui::Button(text.c_str(), {width == 0 ? 0 : std::max(width, needed), 0});
    GuiPass::Mark(label);
    return pressed;
}

bool GUITools::DrawFoldout(std::string_view label, bool& open, float offset)
{
    if (offset > 0)
        ImGui::SetCursorPosX(ImGui::GetCursorPosX() + offset);
    Scope scope(label);
    ImGui::PushStyleVar(ImGuiStyleVar_ButtonTextAlign, {0, 0.5f});
    ImGui::PushStyleColor(ImGuiCol_Button, ImGui::GetStyleColorVec4(ImGuiCol_FrameBg));
    // Shows the state before this press; the arrow turns in the next pass.
    auto text = fmt::format("{} {}", open ? "▼" : "▶", label);
    // With "###" the arrow and label don't count for the button's ID, which would otherwise change
    // as it opens. The Scope above keeps foldouts apart.
    bool pressed = ImGui::Button((text + "###fold").c_str(), {RowWidth(), 0});
    ImGui::PopStyleColor();
    ImGui::PopStyleVar();
    GuiPass::Mark(label);
    GuiPass::Mark(text);
    open ^= pressed;
    return pressed;
}

bool GUITools::DrawFoldout(std::string_view label, Prefs& prefs, std::string_view key, float offset)
{
    // The prefs hold the state between passes and are written only on a press. Unlike the overload
    // above, this one returns whether it is open, not whether it was pressed.
    bool open = prefs.GetBool(key);
    if (DrawFoldout(label, open, offset))
        prefs.SetBool(key, open);
    return open;
}

bool GUITools::IsFolded(std::string_view name, Prefs& prefs, std::string_view key, float offset)
{
    // True means open. With the name "Audio" and no key, the state is kept under
    // "Audio_fold-state".
    return DrawFoldout(name, prefs, std::string(key.empty() ? name : key) + "_fold-state", offset);
}

// ---- Fields

void GUITools::DrawLabel(std::string_view label, float size)
{
    // Without a label the field gets the whole row.
    if (label.empty())
        return;
    auto start = ImGui::GetCursorPosX();
    ImGui::AlignTextToFramePadding();
    Text(label);
    // A label that is too long keeps its line and the field goes below it. With size 100, that
    // happens above 97.
    if (ImGui::GetItemRectSize().x > size - 3)
        return;
    ImGui::SameLine();
    ImGui::SetCursorPosX(start + size);
}

bool GUITools::DrawTextField(std::string_view label, std::string& value, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    return Type(label, value);
}

void GUITools::DrawText(std::string_view label, std::string_view text, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    // A read-only field rather than plain text, so that it can be selected and copied.
    std::string shown(text);
    ImGui::SetNextItemWidth(-1);
    ImGui::InputText("##text", &shown, ImGuiInputTextFlags_ReadOnly | ImGuiInputTextFlags_AutoSelectAll);
    GuiPass::Mark(label);
}

// Tells of the last field drawn through Type, and the next one resets it, so ask right after
// drawing.
bool GUITools::WasEntered() { return wasEntered; }

bool GUITools::DrawToggleField(std::string_view label, bool& value, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    bool edited = ImGui::Checkbox("##toggle", &value);
    GuiPass::Mark(label);
    return edited;
}

bool GUITools::DrawToggle(std::string_view label, bool& value)
{
    bool edited = ImGui::Checkbox(std::string(label).c_str(), &value);
    GuiPass::Mark(label);
    return edited;
}

bool GUITools::DrawSliderField(std::string_view label, float& value, float min, float max, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    constexpr float numberSize = 45;
    ImGui::SetNextItemWidth(std::max(RowWidth() - numberSize, 20.f));
    auto slid = value;
    bool edited = ImGui::SliderFloat("##slider", &slid, min, max, "");
    GuiPass::Mark(label);
    // Rounds to hundredths only when the slider was moved: 0.456 becomes 0.46. A value that nobody
    // touches keeps its digits, though the text beside it is rounded.
    if (edited)
        slid = static_cast<float>(std::nearbyint(static_cast<double>(slid * 100))) / 100;
    ImGui::SameLine();
    Text(fmt::format("[{}]", std::round(slid * 100) / 100));
    // A move too small to survive the rounding is no edit.
    if (!edited || slid == value)
        return false;
    value = slid;
    return true;
}

template <class T>
bool GUITools::DrawNumberField(std::string_view label, T& value, T min, T max, float size)
{
    // Built from the value in each pass, so a text that is refused below gives way to the old
    // number.
    auto text = fmt::format("{}", value);
    if (!DrawTextField(label, text, size))
        return false;
    auto typed = Parse<T>(text);
    // Compared after clamping: with a maximum of 100, typing 500 over 100 changes nothing, and
    // typing it over 50 gives 100.
    if (!typed || std::clamp(*typed, min, max) == value)
        return false;
    value = std::clamp(*typed, min, max);
    return true;
}

// The template's body is in a source file, so a type that other files use must be listed here or
// linking fails.
#define NUMBER_FIELD(T) template bool GUITools::DrawNumberField(std::string_view, T&, T, T, float)
NUMBER_FIELD(std::int8_t);
NUMBER_FIELD(std::uint8_t);
NUMBER_FIELD(std::int16_t);
NUMBER_FIELD(std::uint16_t);
NUMBER_FIELD(std::int32_t);
NUMBER_FIELD(std::uint32_t);
NUMBER_FIELD(std::int64_t);
NUMBER_FIELD(std::uint64_t);
NUMBER_FIELD(float);
NUMBER_FIELD(double);
#undef NUMBER_FIELD

bool GUITools::DrawColorField(std::string_view label, Color& value, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    // Only shows the colour; its press is ignored and editing goes through the text.
    ImGui::ColorButton("##shown", {value.r, value.g, value.b, value.a}, ImGuiColorEditFlags_AlphaPreview,
                       {EditButtonSize, 0});
    ImGui::SameLine();
    auto text = value.ToHex(true);
    if (!Type(label, text))
        return false;
    // A text that is no colour leaves the value alone, and the old one is shown again in the next
    // pass.
    auto typed = Color::Parse(text);
    if (typed)
        value = *typed;
    return typed.has_value();
}

bool GUITools::DrawAssetReference(std::string_view label, AssetReference& value, float size)
{
    auto text = value.RuntimeKey();
    if (!DrawTextField(label, text, size))
        return false;
    value = CreateAssetReference(text);
    return true;
}

bool GUITools::DrawEnumField(std::string_view label, const EnumAccess& members, void* value,
                             const std::function<bool(std::int64_t)>& offers, float size)
{
    Scope scope(label);
    DrawLabel(label, size);
    // The open state lives in the window's storage, under an ID within this field's Scope. The
    // reference holds only until the storage gets a new entry, so add none before its last use
    // below.
    auto& isOpen = *ImGui::GetStateStorage()->GetBoolRef(ImGui::GetID("open"));
    isOpen ^= DrawButton("...", EditButtonSize);
    GuiPass::Mark(label);
    Beside();
    auto present = members.get(value);
    Text(NameOf(members, value));
    if (!isOpen)
        return false;
    Section box;
    for (auto& [number, name] : members.options) {
        // Hides an option from the list; a present value that is hidden still has its name shown
        // above.
        if (offers && !offers(number))
            continue;
        // The button stands before the && so that it is drawn for the present value too. Pressing
        // that one is no edit.
        bool isPicked = ImGui::RadioButton(std::string(name).c_str(), number == present) && number != present;
        GuiPass::Mark(name);
        if (!isPicked)
            continue;
        members.set(value, number);
        isOpen = false;
        // The remaining options are skipped for this pass; the destructors close the box and the
        // scope.
        return true;
    }
    return false;
}

std::string GUITools::NameOf(const EnumAccess& members, const void* value)
{
    auto number = members.get(value);
    auto option = std::ranges::find(members.options, number, [](auto& known) { return known.first; });
    // A number without a name is shown as digits.
    return option == members.options.end() ? std::to_string(number) : std::string(option->second);
}

bool GUITools::DrawDropdownList(const std::vector<std::string>& options, int& index, float height)
{
    // No Scope is opened here, so two lists under the same ID would open and close together. The
    // caller must set them apart.
    auto& isOpen = *ImGui::GetStateStorage()->GetBoolRef(ImGui::GetID("open"));
    // An index out of range is allowed and shows an empty header until something is picked.
    bool isKnown = index >= 0 && index < static_cast<int>(options.size());
    DrawFoldout(isKnown ? options[static_cast<std::size_t>(index)] : "", isOpen);
    if (!isOpen)
        return false;
    auto picked = index;
    ImGui::BeginChild("options", {0, height}, true);
    for (int i = 0; auto& option : options) {
        // Options may have the same text, so their place makes the ID.
        Scope scope(i);
        if (ImGui::Selectable(option.c_str(), i == index))
            picked = i;
        GuiPass::Mark(option);
        ++i;
    }
    ImGui::EndChild();
    // Applied after EndChild, so that the child window is closed on both ways out.
    if (picked == index)
        return false;
    index = picked;
    isOpen = false;
    return true;
}

std::vector<std::string> GUITools::GetNumericEnum(int count)
{
    // A count of 3 gives "0", "1" and "2"; zero or less gives an empty list.
    std::vector<std::string> texts;
    for (int i = 0; i < count; ++i)
        texts.push_back(std::to_string(i));
    return texts;
}

// ---- Lists

namespace {

// What is pressed happens once all rows have been drawn.
class ListButtons {
public:
    // Keeps a reference to the access, which must outlive the buttons.
    ListButtons(const ListAccess& access, void* list, float width) : _access(access), _list(list), _width(width) {}

    void DrawRemove(const char* label, std::size_t index)
    {
        // Removing at once would shift the rows still to be drawn in this pass.
        Draw(label, true, [this, index] { _access.remove(_list, index); });
    }
    void DrawMoves(std::size_t index)
    {
        // The button is disabled in the first row, so index - 1 can't wrap around below zero.
        Draw("▲", index > 0, [this, index] { _access.swap(_list, index, index - 1); });
        GUITools::Beside();
        Draw("▼", index + 1 < _access.size(_list), [this, index] { _access.swap(_list, index, index + 1); });
    }
    void DrawAdd(const std::function<void()>& add)
    {
        // A given function replaces the default way of adding.
        Draw("+", true, add ? add : [this] { _access.add(_list); });
    }
    // Whether anything was pressed.
    bool Finish()
    {
        if (_press)
            _press();
        return _press != nullptr;
    }

private:
    void Draw(const char* label, bool works, std::function<void()> press)
    {
        ImGui::BeginDisabled(!works);
        if (GUITools::DrawButton(label, _width))
            _press = std::move(press);
        ImGui::EndDisabled();
    }

    const ListAccess& _access;
    void* _list;
    float _width;
    std::function<void()> _press;
};

// Draws something beside `room` at the end of the row, and leaves the row there.
void DrawBeforeEnd(float room, const std::function<void()>& draw)
{
    // Taken before the row is narrowed. With the cursor at 10, a row of 300 and a room of 50, what
    // follows starts at 260.
    auto end = ImGui::GetCursorPosX() + GUITools::RowWidth() - room;
    {
        GUITools::Narrow narrow(room + 4);
        // As a group, whatever is drawn counts as one item, so Beside returns to its first line
        // even if it has several.
        ImGui::BeginGroup();
        draw();
        ImGui::EndGroup();
    }
    GUITools::Beside();
    ImGui::SetCursorPosX(end);
}

} // namespace

bool GUITools::DrawListField(std::string_view header, const ListAccess& access, void* list,
                             const std::function<bool(std::size_t)>& draw, const std::function<void()>& addToList)
{
    Scope scope(header);
    Section box(header);
    ListButtons buttons(access, list, EditButtonSize);
    bool isEdited = false;
    for (std::size_t i = 0; i < access.size(list); ++i) {
        // The buttons have the same labels in each row, so the row's number must be part of their
        // IDs.
        Scope row(static_cast<int>(i));
        buttons.DrawRemove("-", i);
        Beside();
        DrawLabel(fmt::format("{}:", i + 1), ListIndexSize);
        DrawBeforeEnd(2 * EditButtonSize + 4, [&] { isEdited |= draw(i); });
        buttons.DrawMoves(i);
    }
    buttons.DrawAdd(addToList);
    // Finish must stand first: after a true isEdited, the || would skip it and the press would be
    // lost.
    return buttons.Finish() || isEdited;
}

bool GUITools::DrawListFieldManaged(std::string_view header, std::string_view addButtonLabel, const ListAccess& access,
                                    void* list, const std::function<void(std::size_t)>& drawTitle,
                                    const std::function<bool(std::size_t)>& drawContent,
                                    const std::function<void()>& addToList)
{
    constexpr float buttonSize = 19;
    Scope scope(header);
    Section box(header);
    ListButtons buttons(access, list, buttonSize);
    for (std::size_t i = 0; i < access.size(list); ++i) {
        Scope row(static_cast<int>(i));
        DrawBeforeEnd(3 * buttonSize + 8, [&] { drawTitle(i); });
        buttons.DrawMoves(i);
        Beside();
        buttons.DrawRemove("x", i);
        // The result of drawContent only asks for a gap before the next row. Edits in titles and
        // contents are not returned, only presses of the list's own buttons, so the caller must
        // note them itself.
        if (drawContent(i) && i + 1 < access.size(list))
            Space(7);
    }
    DrawLabel(addButtonLabel, LabelSize);
    buttons.DrawAdd(addToList);
    return buttons.Finish();
}

} // namespace Corvanne::Utilities
