/*
 * Draws rows that edit values whose type is known only at run time. DrawSimpleFields hands each
 * shown member to DrawField, which takes the editor listed for its type or, where there is none,
 * has EditSavedForm write the value as JSON, edit that copy and read it back. EditJson, EditParts
 * and EditList call one another down through nested JSON. The open state of foldouts outlives a
 * pass in ImGui's storage, under ids that depend on the enclosing scopes.
 */
#include "Utilities/Scene/Inspector.hpp"

#include "Utilities/Decimal.hpp"

#include <fmt/format.h>
#include <imgui.h>

namespace Corvanne::Utilities {

namespace {

constexpr float Indent = 8;

// ---- Plain values

using Editor = bool (*)(std::string_view label, void* value, float min, float max);

template <class T>
bool EditNumber(std::string_view label, void* place, float min, float max)
{
    using Limits = std::numeric_limits<T>;
    auto& value = *static_cast<T*>(place);
    // Equal bounds, such as the default 0 and 0, stand for no range.
    if (min == max)
        return GUITools::DrawNumberField(label, value);
    // Bounds of -5 and 300 become 0 and 255 for a std::uint8_t, since casting a float that T can't
    // hold is undefined.
    min = std::max(min, static_cast<float>(Limits::lowest()));
    max = std::min(max, static_cast<float>(Limits::max()));
    auto slid = static_cast<float>(value);
    if (!GUITools::DrawSliderField(label, slid, min, max))
        return false;
    // The greatest integers are no floats.
    auto made = slid >= static_cast<float>(Limits::max()) ? Limits::max() : static_cast<T>(slid);
    // A slider moved from 3 to 3.4 on an integer still makes 3, which doesn't count as an edit.
    return std::exchange(value, made) != made;
}

bool EditDecimal(std::string_view label, void* place, float, float)
{
    auto& value = *static_cast<Decimal*>(place);
    auto text = value.ToText();
    // A text that Parse refuses leaves the value alone, and the next pass starts again from the
    // value's own text.
    auto typed = GUITools::DrawTextField(label, text) ? Decimal::Parse(text) : std::nullopt;
    if (typed)
        value = *typed;
    return typed.has_value();
}

template <class V, float V::*... Parts>
bool EditVector(std::string_view label, void* place, float, float)
{
    GUITools::Scope scope(label);
    GUITools::DrawLabel(label);
    // Counts the parts still to be drawn, the current one included.
    std::size_t left = sizeof...(Parts);
    bool edited = false;
    auto edit = [&](float& number) {
        { // The row is shared evenly.
            // For three parts the factor is 2/3, then 1/2, then 0, so the last one takes all that
            // remains.
            GUITools::Narrow room(GUITools::RowWidth() * static_cast<float>(left - 1) / static_cast<float>(left));
            edited |=
                GUITools::DrawNumberField(std::string_view("xyz").substr(sizeof...(Parts) - left, 1), number,
                                          std::numeric_limits<float>::lowest(), std::numeric_limits<float>::max(), 14);
        }
        if (--left > 0)
            GUITools::Beside();
    };
    (edit(static_cast<V*>(place)->*Parts), ...);
    return edited;
}

// Fits a typed drawing function to the Editor signature. Draw is a template argument, so each
// pairing is a plain function whose address can stand in the table; the bounds are ignored.
template <class T, bool (*Draw)(std::string_view, T&, float)>
bool Edit(std::string_view label, void* value, float, float)
{
    return Draw(label, *static_cast<T*>(value), GUITools::LabelSize);
}

// Gives null for a type that is not listed. The match is exact: an enumeration is not found under
// its underlying integer.
Editor EditorFor(std::type_index type)
{
    static const std::unordered_map<std::type_index, Editor> editors{
        {typeid(bool), &Edit<bool, &GUITools::DrawToggleField>},
        {typeid(std::string), &Edit<std::string, &GUITools::DrawTextField>},
        {typeid(std::int8_t), &EditNumber<std::int8_t>},
        {typeid(std::uint8_t), &EditNumber<std::uint8_t>},
        {typeid(std::int16_t), &EditNumber<std::int16_t>},
        {typeid(std::uint16_t), &EditNumber<std::uint16_t>},
        {typeid(std::int32_t), &EditNumber<std::int32_t>},
        {typeid(std::uint32_t), &EditNumber<std::uint32_t>},
        {typeid(std::int64_t), &EditNumber<std::int64_t>},
        {typeid(std::uint64_t), &EditNumber<std::uint64_t>},
        {typeid(float), &EditNumber<float>},
        {typeid(double), &EditNumber<double>},
        {typeid(Decimal), &EditDecimal},
        {typeid(AssetReference), &Edit<AssetReference, &GUITools::DrawAssetReference>},
        {typeid(Color), &Edit<Color, &GUITools::DrawColorField>},
        {typeid(Vector2), &EditVector<Vector2, &Vector2::x, &Vector2::y>},
        {typeid(Vector3), &EditVector<Vector3, &Vector3::x, &Vector3::y, &Vector3::z>},
    };
    auto found = editors.find(type);
    return found == editors.end() ? nullptr : found->second;
}

// ---- Everything else, in its saved form

bool EditJson(std::string_view label, Json& json);
bool EditParts(std::string_view label, Json& json);

// The first text of a record tells what it is about.
std::string TitleOf(std::size_t index, const Json& entry)
{
    // The entry at index 0 becomes "1: Axe" if "Axe" is its first text, and "1:" if it has none.
    if (entry.is_object())
        for (auto& [key, value] : entry.items())
            if (value.is_string() && !value.empty())
                return fmt::format("{}: {}", index + 1, value.get_ref<const std::string&>());
    return fmt::format("{}:", index + 1);
}

// A pressed button only stores its action. Erasing inside the loop would shift the later entries,
// and list[i] would be out of range once the last one was gone.
bool EditList(Json& list)
{
    std::function<void()> change; // when all rows were drawn
    bool edited = false;
    auto button = [&](const char* label, bool works, std::function<void()> act) {
        ImGui::BeginDisabled(!works);
        if (GUITools::DrawButton(label, GUITools::EditButtonSize))
            change = std::move(act);
        ImGui::EndDisabled();
    };
    for (std::size_t i = 0; i < list.size(); ++i) {
        // The buttons look the same in each row, so the index has to keep their ids apart.
        GUITools::Scope scope(static_cast<int>(i));
        // The index is captured by value because the action runs after the loop, when i no longer
        // exists.
        button("-", true, [&list, i] { list.erase(i); });
        GUITools::Beside();
        button("▲", i > 0, [&list, i] { std::swap(list[i], list[i - 1]); });
        GUITools::Beside();
        button("▼", i + 1 < list.size(), [&list, i] { std::swap(list[i], list[i + 1]); });
        GUITools::Beside();
        ImGui::BeginGroup();
        // A record stays open while its title is edited.
        auto title = TitleOf(i, list[i]);
        // EditJson would make the title part of the id, so typing in the text it shows would lose
        // the foldout's state. EditParts depends on the row's index alone.
        edited |= list[i].is_structured() ? EditParts(title, list[i]) : EditJson(title, list[i]);
        ImGui::EndGroup();
    }
    button("+", true, [&list] { list.push_back(nullptr); }); // is read as a fresh entry
    if (change)
        change();
    return edited || change;
}

bool EditParts(std::string_view label, Json& json)
{
    // The id is the same word for each foldout, so callers must have opened a scope of their own.
    // A foldout not seen before starts closed.
    auto& open = *ImGui::GetStateStorage()->GetBoolRef(ImGui::GetID("open"));
    GUITools::DrawFoldout(label, open);
    if (!open)
        return false;
    ImGui::Indent(Indent);
    bool edited = false;
    if (json.is_array())
        edited = EditList(json);
    else
        for (auto& [key, value] : json.items())
            edited |= EditJson(key, value);
    ImGui::Unindent(Indent);
    return edited;
}

// Lets draw work on a typed copy and writes it back only after an edit.
template <class T, class Draw>
bool EditAs(Json& json, Draw draw)
{
    auto value = json.get<T>();
    bool edited = draw(value);
    if (edited)
        json = value;
    return edited;
}

bool EditJson(std::string_view label, Json& json)
{
    GUITools::Scope scope(label);
    constexpr float size = GUITools::LabelSize - 2 * Indent;
    if (json.is_structured())
        return EditParts(label, json);
    if (json.is_boolean())
        return EditAs<bool>(json, [&](bool& value) { return GUITools::DrawToggleField(label, value, size); });
    if (json.is_string())
        return EditAs<std::string>(json, [&](auto& value) { return GUITools::DrawTextField(label, value, size); });
    // Numbers and null are edited as JSON text, so a fresh null entry can become a number, a
    // quoted text or a whole record.
    auto text = json.dump();
    if (!GUITools::DrawTextField(label, text, size))
        return false;
    // Without exceptions a half-typed text such as "[1," gives a discarded value, and json stays
    // as it was.
    auto typed = Json::parse(text, nullptr, false);
    if (typed.is_discarded())
        return false;
    json = std::move(typed);
    return true;
}

bool EditSavedForm(std::string_view label, const ValueType& type, void* value)
{
    // Enumerations written as text get EditJson's text field.
    JsonWriter writer({.enumsAsText = true});
    const auto before = type.write(value, writer);
    auto json = before;
    if (!EditJson(label, json))
        return false;
    try {
        JsonReader reader("what was typed");
        type.read(json, value, reader);
        return true;
    } catch (const std::exception&) {
        JsonReader reader("the former value");
        type.read(before, value, reader);
        return false;
    }
}

} // namespace

// The bounds matter to the number editors only.
bool Inspector::DrawField(std::string_view label, const ValueType& type, void* value, float min, float max)
{
    auto edit = EditorFor(type.index);
    return edit ? edit(label, value, min, max) : EditSavedForm(label, type, value);
}

bool Inspector::DrawSimpleFields(const MemberTable& table, void* object,
                                 std::initializer_list<std::string_view> exclude, float offset)
{
    bool edited = false;
    for (auto& member : table.Members()) {
        if (member.hidden || std::ranges::find(exclude, member.name) != exclude.end())
            continue;
        if (offset > 0)
            ImGui::SetCursorPosX(ImGui::GetCursorPosX() + offset);
        auto [min, max] = member.range.value_or(std::pair(0., 0.));
        // The |= draws the remaining members even after an edit; a short-circuiting || would skip
        // them for that pass.
        edited |=
            DrawField(member.name, *member.type, member.In(object), static_cast<float>(min), static_cast<float>(max));
    }
    return edited;
}

} // namespace Corvanne::Utilities
