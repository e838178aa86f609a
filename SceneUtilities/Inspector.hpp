#pragma once

#include "SceneUtilities/GUITools.hpp"
#include "Utilities/MemberTable.hpp"

#include <initializer_list>
#include <string_view>

namespace Corvanne::Utilities {

// How a value is edited. A list hands its bounds down to its entries.
struct FieldLook {
    float min = 0, max = 0;                   // different bounds make a slider of a number
    float size = GUITools::LabelSize;         // of the label
    std::string_view entryLabel;              // of each entry of a list
    std::function<bool(std::int64_t)> offers; // which members of an enumeration can be picked; all when it is empty
};

// Edits values in the debug windows by what their type and their class's table tell. Like every field, each answers
// true only in the pass in which something was edited.
class Inspector {
public:
    template <class T>
    static bool DrawField(std::string_view label, T& value, const FieldLook& look = {})
    {
        return DrawField(label, ValueType::Of<T>(), &value, look);
    }
    // What is neither a plain value nor a list nor described (maps, sets, pairs) is edited in the form in which it is
    // saved; what can't be read is not taken.
    static bool DrawField(std::string_view label, const ValueType& type, void* value, const FieldLook& look = {});

    // A row for each member of a described object that is not hidden or left out.
    static bool DrawSimpleFields(const MemberTable& table, void* object,
                                 std::initializer_list<std::string_view> exclude = {}, float offset = 0);
    template <Described T>
    static bool DrawSimpleFields(T& object, std::initializer_list<std::string_view> exclude = {}, float offset = 0)
    {
        return DrawSimpleFields(TableOf<T>(), &object, exclude, offset);
    }
};

} // namespace Corvanne::Utilities
