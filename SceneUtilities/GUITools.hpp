#pragma once

#include "Engine/Math/Vector.hpp"
#include "Engine/Render/OpenGui.hpp"
#include "SceneUtilities/AssetReference.hpp"
#include "Utilities/MemberTable.hpp"

#include <functional>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Utilities {

class Prefs;

// The controls of the debug windows. Each draws one row: a label in a column of its own, if it has one, and an editor.
//
// A field takes a reference and answers true only in the pass in which it was edited; otherwise the value is not
// touched. Typed text counts when Enter is pressed or the field is left.
class GUITools {
public:
    static constexpr float LabelSize = 155;     // of a row's label
    static constexpr float ShortLabelSize = 75; // of a list entry's
    static constexpr float ListIndexSize = 25;
    static constexpr float EditButtonSize = 23;

    // A box around what is drawn while it lives, with a title.
    class Section {
    public:
        explicit Section(std::string_view title = {});
        ~Section();
        Section(const Section&) = delete;

    private:
        Vector2 _corner;
        float _right;
        OpenGui _inside;
    };
    // Tells apart what is drawn while it lives from what has the same labels elsewhere.
    class Scope {
    public:
        explicit Scope(std::string_view name);
        explicit Scope(int number);
        ~Scope();
        Scope(const Scope&) = delete;

    private:
        OpenGui _inside;
    };

    // Leaves room at the end of the row while it lives.
    class Narrow {
    public:
        explicit Narrow(float width);
        ~Narrow();
        Narrow(const Narrow&) = delete;

    private:
        float& _edge;
        float _before;
    };

    static void Title(std::string_view text);
    static void Space(float height = 10);
    static void Separation(Color color);
    static void Draw(const Decoration& decoration);
    // Puts the next control beside the last one.
    static void Beside();
    // What is left of the row, in units.
    static float RowWidth();
    // A width of 0 fits the text.
    static bool DrawButton(std::string_view label, float width = 0);
    // True when it was opened or closed.
    static bool DrawFoldout(std::string_view label, bool& open, float offset = 0);
    // Whether it is open, which is kept under the key.
    static bool DrawFoldout(std::string_view label, Prefs& prefs, std::string_view key, float offset = 0);
    // The same for a section, under its name or another key with "_fold-state" behind it.
    static bool IsFolded(std::string_view name, Prefs& prefs, std::string_view key = {}, float offset = 0);

    // Puts the label into its column. One that is too long for it stands in a line of its own.
    static void DrawLabel(std::string_view label, float size = LabelSize);
    static bool DrawTextField(std::string_view label, std::string& value, float size = LabelSize);
    // For reading: the text can be selected and copied.
    static void DrawText(std::string_view label, std::string_view text, float size = LabelSize);
    // Whether the last field was left by Enter; the button beside it counts as pressed then.
    static bool WasEntered();
    static bool DrawToggleField(std::string_view label, bool& value, float size = LabelSize);
    // With its text behind it.
    static bool DrawToggle(std::string_view label, bool& value);
    static bool DrawSliderField(std::string_view label, float& value, float min, float max, float size = LabelSize);
    // Of any integer or floating-point type. What isn't a number is passed over.
    template <class T>
    static bool DrawNumberField(std::string_view label, T& value, T min = std::numeric_limits<T>::lowest(),
                                T max = std::numeric_limits<T>::max(), float size = LabelSize);
    static bool DrawColorField(std::string_view label, Color& value, float size = LabelSize);
    static bool DrawAssetReference(std::string_view label, AssetReference& value, float size = LabelSize);
    // Picks one member of an enumeration, or one of those that `offers` accepts.
    static bool DrawEnumField(std::string_view label, const EnumAccess& members, void* value,
                              const std::function<bool(std::int64_t)>& offers = {}, float size = LabelSize);
    // The present member's name, or its number if it has none.
    static std::string NameOf(const EnumAccess& members, const void* value);
    // Shows the chosen text, and all of them while it is open.
    static bool DrawDropdownList(const std::vector<std::string>& options, int& index, float height);
    // "0", "1" and so on, for such a list.
    static std::vector<std::string> GetNumericEnum(int count);

    // ---- Lists: rows with buttons that move an entry or take it out, and one button that adds a fresh entry.

    // Each entry is edited within its row.
    static bool DrawListField(std::string_view header, const ListAccess& access, void* list,
                              const std::function<bool(std::size_t index)>& draw,
                              const std::function<void()>& addToList = {});
    // Each entry has a title in its row, and content below it, which answers whether anything was drawn.
    static bool DrawListFieldManaged(std::string_view header, std::string_view addButtonLabel, const ListAccess& access,
                                     void* list, const std::function<void(std::size_t index)>& drawTitle,
                                     const std::function<bool(std::size_t index)>& drawContent,
                                     const std::function<void()>& addToList = {});
};

} // namespace Corvanne::Utilities
