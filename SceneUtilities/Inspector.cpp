/*
 * Draws an editor for a value known only by an untyped pointer and a description of its type, and
 * writes what was edited back through that pointer. DrawField picks the way to edit it; records,
 * chosen classes and lists lead back to DrawField for their parts, so nested values are followed
 * downwards. What fits no other way is turned into JSON, edited there and read back. The answers
 * of the parts are joined on the way up, and foldouts keep their state in ImGui's storage under
 * the current id.
 */
#include "SceneUtilities/Inspector.hpp"

#include "Utilities/Decimal.hpp"

#include <fmt/format.h>
#include <imgui.h>

namespace Corvanne::Utilities {

namespace {

constexpr float Indent = 8;

// ---- Plain values

using Editor = bool (*)(std::string_view label, void* value, const FieldLook& look);

template <class T>
bool EditNumber(std::string_view label, void* place, const FieldLook& look)
{
    using Limits = std::numeric_limits<T>;
    auto& value = *static_cast<T*>(place);
    // Equal bounds, such as the default 0 and 0, stand for no bounds at all: the number is typed
    // within the full range of its type.
    if (look.min == look.max)
        return GUITools::DrawNumberField(label, value, Limits::lowest(), Limits::max(), look.size);
    // The bounds are cut to what the type can hold. For std::uint8_t a range of -10 to 300 becomes
    // 0 to 255, which keeps the cast back from float within the type.
    auto min = std::max(look.min, static_cast<float>(Limits::lowest()));
    auto max = std::min(look.max, static_cast<float>(Limits::max()));
    auto slid = static_cast<float>(value);
    if (!GUITools::DrawSliderField(label, slid, min, max, look.size))
        return false;
    // The greatest integers have no exact float.
    auto made = slid >= static_cast<float>(Limits::max()) ? Limits::max() : static_cast<T>(slid);
    // A slider that moves within the same whole number is no edit: 3 slid to 3.4 is cut back to 3,
    // and the answer is false.
    return std::exchange(value, made) != made;
}

bool EditDecimal(std::string_view label, void* place, const FieldLook& look)
{
    auto& value = *static_cast<Decimal*>(place);
    auto text = value.ToText();
    // A text that can't be parsed as a decimal leaves the value as it was and counts as no edit.
    auto typed = GUITools::DrawTextField(label, text, look.size) ? Decimal::Parse(text) : std::nullopt;
    if (typed)
        value = *typed;
    return typed.has_value();
}

template <class V, float V::*... Parts>
bool EditVector(std::string_view label, void* place, const FieldLook&)
{
    GUITools::Scope scope(label);
    GUITools::DrawLabel(label);
    std::size_t left = sizeof...(Parts);
    bool edited = false;
    auto edit = [&](float& number) {
        { // The row is shared evenly.
            // Each part leaves room for those still to come. Of three, the first leaves 2/3 of the
            // row, the second 1/2 of the remainder and the last nothing, so each gets about a
            // third.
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

// Gives a typed GUITools control the common Editor signature. The control is a template argument,
// so each use is a plain function that fits into the table of editors.
template <class T, bool (*Draw)(std::string_view, T&, float)>
bool Edit(std::string_view label, void* value, const FieldLook& look)
{
    return Draw(label, *static_cast<T*>(value), look.size);
}

// Null means that the type has no editor of its own, and DrawField goes on to the type's other
// traits.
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

// ---- Records and lists

bool& IsOpen() { return *ImGui::GetStateStorage()->GetBoolRef(ImGui::GetID("open")); }

bool EditRecord(std::string_view label, const MemberTable& table, void* record)
{
    // The scope comes before IsOpen, whose id depends on the id stack. Without it, records in the
    // same surroundings would open and close together.
    GUITools::Scope scope(label);
    // This refers into ImGui's storage and holds only until an entry is added there, so it is read
    // before the fields, which may add their own, are drawn.
    auto& isOpen = IsOpen();
    GUITools::DrawFoldout(label, isOpen);
    return isOpen && Inspector::DrawSimpleFields(table, record, {}, Indent);
}

// Which class it is, and below what that class has.
bool EditKinds(std::string_view label, const KindAccess& kinds, void* pointer, const FieldLook& look)
{
    GUITools::Scope scope(label);
    bool isEdited = GUITools::DrawEnumField(label, kinds.choice, pointer, look.offers, look.size);
    // Asked for after the choice was drawn, as that can change what the pointer holds; the fields
    // then belong to the class just picked. With no object there are no fields.
    if (auto object = kinds.object(pointer))
        isEdited |= Inspector::DrawSimpleFields(*kinds.members(pointer), object, {}, Indent);
    return isEdited;
}

// The first text or choice in a record tells what it is about.
std::string TitleOf(std::size_t index, const MemberTable& table, void* record)
{
    // Members are tried in the table's order and empty texts are passed over. The entry at index 0
    // with the text "Intro" becomes "1: Intro", and one with neither text nor choice just "1:".
    for (auto& member : table.Members()) {
        if (auto text = member.As<std::string>(record); text && !text->empty())
            return fmt::format("{}: {}", index + 1, *text);
        if (member.type->enumeration)
            return fmt::format("{}: {}", index + 1, GUITools::NameOf(*member.type->enumeration, member.In(record)));
    }
    return fmt::format("{}:", index + 1);
}

bool EditRecords(std::string_view header, const ListAccess& access, const MemberTable& table, void* list)
{
    bool isEdited = false;
    // Title and content each look the flag up by id, so they agree only if both are called within
    // the same id scope, one for each entry.
    auto drawTitle = [&](std::size_t i) { GUITools::DrawFoldout(TitleOf(i, table, access.at(list, i)), IsOpen()); };
    auto drawContent = [&](std::size_t i) {
        if (IsOpen())
            isEdited |= Inspector::DrawSimpleFields(table, access.at(list, i), {}, Indent);
        return IsOpen();
    };
    // The list has to be drawn before isEdited is read, because drawContent sets it during that
    // call. With the operands swapped, edits inside the entries would go unreported.
    return GUITools::DrawListFieldManaged(header, "", access, list, drawTitle, drawContent) || isEdited;
}

bool EditList(std::string_view header, const ListAccess& access, void* list, const FieldLook& look)
{
    auto& entry = access.entry();
    if (entry.members)
        return EditRecords(header, access, entry.members(), list);
    // Only the bounds are handed down. A list within a list therefore labels its entries with
    // nothing, and a choice within a list offers all members.
    FieldLook entryLook{.min = look.min, .max = look.max, .size = GUITools::ShortLabelSize};
    return GUITools::DrawListField(header, access, list, [&](std::size_t i) {
        return Inspector::DrawField(look.entryLabel, entry, access.at(list, i), entryLook);
    });
}

// ---- Everything else, in its saved form

bool EditJson(std::string_view label, Json& json);

bool EditParts(std::string_view label, Json& json)
{
    auto& isOpen = IsOpen();
    GUITools::DrawFoldout(label, isOpen);
    if (!isOpen)
        return false;
    ImGui::Indent(Indent);
    bool isEdited = false;
    // The answers are joined with |=, which doesn't stop at the first true one, so the parts after
    // an edited one are still drawn in that pass.
    for (auto& [key, value] : json.items())
        isEdited |= EditJson(key, value);
    ImGui::Unindent(Indent);
    return isEdited;
}

// The control works on a typed copy, and the JSON is replaced only after an edit.
template <class T, class Draw>
bool EditAs(Json& json, Draw draw)
{
    auto value = json.get<T>();
    bool isEdited = draw(value);
    if (isEdited)
        json = value;
    return isEdited;
}

bool EditJson(std::string_view label, Json& json)
{
    GUITools::Scope scope(label);
    if (json.is_array()) // a fresh entry is null, and read as a new one
        return GUITools::DrawListField(label, ListAccess::Of<Json>(), &json,
                                       [&](std::size_t i) { return EditJson("", json[i]); });
    if (json.is_object())
        return EditParts(label, json);
    // Entries of an array come with an empty label and get no label column; named parts get 155 -
    // 8 = 147 units.
    auto size = label.empty() ? 0 : GUITools::LabelSize - Indent;
    if (json.is_boolean())
        return EditAs<bool>(json, [&](bool& value) { return GUITools::DrawToggleField(label, value, size); });
    if (json.is_string())
        return EditAs<std::string>(json, [&](auto& value) { return GUITools::DrawTextField(label, value, size); });
    // Numbers and null are edited as JSON text, so what is typed may change the kind of value:
    // null replaced by [1, 2] is drawn as a list in the next pass.
    auto text = json.dump();
    if (!GUITools::DrawTextField(label, text, size))
        return false;
    // With exceptions turned off, bad text gives a discarded value. Typing 12x over 12 changes
    // nothing.
    auto typed = Json::parse(text, nullptr, false);
    if (typed.is_discarded())
        return false;
    json = std::move(typed);
    return true;
}

bool EditSavedForm(std::string_view label, const ValueType& type, void* value)
{
    JsonWriter writer({.enumsAsText = true});
    // Kept apart from the edited copy, because a read that fails may already have changed part of
    // the value.
    const auto before = type.write(value, writer);
    auto json = before;
    if (!EditJson(label, json))
        return false;
    try {
        JsonReader reader("what was typed");
        type.read(json, value, reader);
        return true;
    } catch (const std::exception&) {
        // Puts the value back from its former form, and the edit is reported as not made.
        JsonReader reader("the former value");
        type.read(before, value, reader);
        return false;
    }
}

} // namespace

bool Inspector::DrawField(std::string_view label, const ValueType& type, void* value, const FieldLook& look)
{
    // The first match decides. A type with its own editor keeps that row even if its description
    // also has members, and the saved form is left for what matches nothing else.
    if (auto edit = EditorFor(type.index))
        return edit(label, value, look);
    if (type.enumeration)
        return GUITools::DrawEnumField(label, *type.enumeration, value, look.offers, look.size);
    if (type.list)
        return EditList(label, *type.list, value, look);
    if (type.members)
        return EditRecord(label, type.members(), value);
    if (type.kinds)
        return EditKinds(label, *type.kinds, value, look);
    return EditSavedForm(label, type, value);
}

bool Inspector::DrawSimpleFields(const MemberTable& table, void* object,
                                 std::initializer_list<std::string_view> exclude, float offset)
{
    bool isEdited = false;
    for (auto& member : table.Members()) {
        // Skipped before the decorations, so a hidden or excluded member leaves no heading or gap
        // behind.
        if (member.hidden || std::ranges::find(exclude, member.name) != exclude.end())
            continue;
        for (auto& decoration : member.decorations)
            GUITools::Draw(decoration);
        // A member without a range gets 0 and 0, which EditNumber takes as no bounds.
        auto [min, max] = member.range.value_or(std::pair(0., 0.));
        FieldLook look{.min = static_cast<float>(min),
                       .max = static_cast<float>(max),
                       .entryLabel = member.label,
                       .offers = member.offers};
        // ImGui reads an indent of 0 as its default spacing, not as none, so the call is left out
        // then. Unindent has to be left out under the same condition.
        if (offset > 0)
            ImGui::Indent(offset);
        isEdited |= DrawField(member.name, *member.type, member.In(object), look);
        if (offset > 0)
            ImGui::Unindent(offset);
    }
    return isEdited;
}

} // namespace Corvanne::Utilities
