#pragma once

#include "Utilities/MemberTable.hpp"
#include "Utilities/Scene/GUITools.hpp"

#include <initializer_list>
#include <string_view>

namespace Corvanne::Utilities {

// Edits values in the debug windows by what their type and their class's table tell. Like every field, each answers
// true only in the pass in which something was edited.
class Inspector {
public:
    // Different bounds make a slider of a number. What is no plain value (lists, records, maps, enumerations) is edited
    // in the form in which it is saved; what can't be read is not taken.
    template <class T>
    static bool DrawField(std::string_view label, T& value, float min = 0, float max = 0)
    {
        return DrawField(label, ValueType::Of<T>(), &value, min, max);
    }
    static bool DrawField(std::string_view label, const ValueType& type, void* value, float min = 0, float max = 0);

    // A row for each member of a described object that is not hidden or left out.
    static bool DrawSimpleFields(const MemberTable& table, void* object,
                                 std::initializer_list<std::string_view> exclude = {}, float offset = 0);
};

} // namespace Corvanne::Utilities
