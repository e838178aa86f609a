#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/ControlValue.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

struct DropdownOption {
    std::string Text;
    Sprite Picture;

    bool operator==(const DropdownOption&) const = default;
    static void Describe(MemberTable& table);
};

// Shows the chosen one of several options; a tap opens the list of all.
class Dropdown : public Selectable, public IPointerClick {
public:
    ControlValue<int> Value; // the place of the chosen option
    Handle<Label> Caption;
    Handle<Image> CaptionPicture;
    Handle<Node> List;        // shown while it is open, no longer than it must be, and above if the screen ends below
    Handle<Node> Items;       // the parent of the items; the list itself if it is left out
    std::string ItemTemplate; // of one item: a Button with a Label and, for pictures, an Image called "Picture"

    const std::vector<DropdownOption>& Options() const { return _options; }
    // The chosen place is kept, within the new options, without telling anyone.
    void SetOptions(std::vector<DropdownOption> options);
    void SetTexts(const std::vector<std::string>& texts);
    // The chosen option's text; empty without options.
    std::string ChosenText() const;

    bool IsOpen() const { return _open; }
    void Open();
    void Close();

    void Created() override;
    void Disabled() override;
    void LateUpdate() override;
    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    void Show();
    void AddItem(int place);
    void PlaceList();

    std::vector<DropdownOption> _options;
    std::vector<Handle<Node>> _items;
    std::optional<RectTransform> _ownListRect; // while it is open
    Subscription _keys;                        // the same
    bool _open = false;
};

} // namespace Corvanne
