/*
 * Keeps a chosen place within the options and builds the list of items anew each time it opens.
 * Open spawns one item per option, shows and places the list, and listens for the Back key; Close
 * undoes all of this and gives the list its own rectangle back. A click on an item closes the list
 * first and then assigns Value, which tells the subscribers if the place is a different one. A
 * press elsewhere closes the list from LateUpdate.
 */
#include "Engine/Widgets/Dropdown.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/Layout.hpp"

namespace Corvanne {

SCENE_COMPONENT(Dropdown);

void DropdownOption::Describe(MemberTable& table)
{
    table.Member("Text", &DropdownOption::Text);
    table.Member("Picture", &DropdownOption::Picture);
}

void Dropdown::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("Options", &Dropdown::_options);
    table.Member("Value", &Dropdown::Value);
    table.Member("Caption", &Dropdown::Caption);
    table.Member("CaptionPicture", &Dropdown::CaptionPicture);
    table.Member("List", &Dropdown::List).Required();
    table.Member("Items", &Dropdown::Items);
    table.Member("ItemTemplate", &Dropdown::ItemTemplate);
}

void Dropdown::Created()
{
    Selectable::Created();
    // With three options a value of 5 becomes 2; without options the upper limit is held at 0, so
    // that the clamp has a valid range.
    Value.Bind([this](int value) { return std::clamp(value, 0, std::max(0, static_cast<int>(_options.size()) - 1)); },
               [this](bool) { Show(); });
    // Assigning the value to itself runs it through the rule just bound, since scene data may have
    // set it earlier. If nothing changes, the bound Show isn't called, hence the call below.
    Value.SetSilently(Value);
    if (List)
        List->SetActive(false);
    Show();
}

void Dropdown::Disabled()
{
    Close();
    Selectable::Disabled();
}

void Dropdown::SetOptions(std::vector<DropdownOption> options)
{
    _options = std::move(options);
    Value.SetSilently(Value);
    Show();
    // The items on display belong to the old options and carry their places, so an open list is
    // built again.
    if (_open) {
        Close();
        Open();
    }
}

void Dropdown::SetTexts(const std::vector<std::string>& texts)
{
    std::vector<DropdownOption> options;
    for (auto& text : texts)
        options.push_back({text, {}});
    SetOptions(std::move(options));
}

std::string Dropdown::ChosenText() const
{
    auto place = static_cast<std::size_t>(Value.Value());
    return place < _options.size() ? _options[place].Text : "";
}

void Dropdown::Show()
{
    if (Caption)
        Caption->Text = ChosenText();
    if (!CaptionPicture)
        return;
    auto place = static_cast<std::size_t>(Value.Value());
    CaptionPicture->Sprite = place < _options.size() ? _options[place].Picture : Sprite{};
    CaptionPicture->SetEnabled(!CaptionPicture->Sprite.Path.empty());
}

void Dropdown::OnPointerClick(PointerEvent& event)
{
    if (event.Button != PointerButton::Left || !IsInteractable())
        return;
    _open ? Close() : Open();
}

void Dropdown::Open()
{
    if (_open || !List || _options.empty())
        return;
    _open = true;
    for (int i = 0; i < static_cast<int>(_options.size()); ++i)
        AddItem(i);
    List->SetActive(true);
    PlaceList();
    _keys = EventSystem::KeyDown().Subscribe([this](Key key) {
        if (key != Key::Back)
            return;
        EventSystem::SwallowRelease(key);
        Close();
    });
}

void Dropdown::PlaceList()
{
    // Kept before anything moves or shrinks the list, so that Close can restore it and the next
    // opening starts from the same rectangle.
    _ownListRect = List->Rect();
    Layout::Rebuild(*List);
    // If the parent of the items is 300 high and the items take 120, the list loses the spare 180.
    // Longer content leaves its height alone.
    if (Items && Items != List)
        if (float spare = Items->Parent()->LocalRect().height - Items->LocalRect().height; spare > 0)
            List->Rect().Size.y -= spare;
    auto canvas = Canvas::Root(*List);
    float lowerEnd = List->WorldCorners()[0].y;
    if (!canvas || lowerEnd >= canvas->GetNode().WorldCorners()[0].y)
        return;
    auto place = List->WorldPosition();
    // Lifts the list until its lower end meets the upper edge of the control, but only if it would
    // reach below the canvas.
    place.y += GetNode().WorldCorners()[1].y - lowerEnd;
    List->SetWorldPosition(place);
}

void Dropdown::AddItem(int place)
{
    auto& option = _options[static_cast<std::size_t>(place)];
    auto& item = Templates::Spawn(ItemTemplate, Items ? Items : List);
    _items.emplace_back(item);
    if (auto label = item.GetInChildren<Label>(true))
        label->Text = option.Text;
    if (auto picture = item.FindDeep("Picture")) {
        picture->SetActive(!option.Picture.Path.empty());
        if (auto image = picture->Get<Image>())
            image->Sprite = option.Picture;
    }
    auto& button = item.Require<Button>();
    button.UntilDestroyed() += button.Clicked().Subscribe([this, place] {
        Close();
        Value = place;
    });
}

void Dropdown::Close()
{
    // The exchange makes a second call harmless: Disabled, a key, an item and a press outside can
    // all lead here.
    if (!std::exchange(_open, false))
        return;
    _keys = {};
    for (auto& item : std::exchange(_items, {}))
        if (item)
            item->Destroy();
    if (!List)
        return;
    List->SetActive(false);
    if (auto rect = std::exchange(_ownListRect, {}))
        List->Rect() = *rect;
}

void Dropdown::LateUpdate()
{
    Selectable::LateUpdate();
    if (!_open || !EventSystem::PrimaryWentDown())
        return;
    auto touched = EventSystem::HitAll(EventSystem::PrimaryPosition());
    // A press on the control itself counts as its own: closing here would let the click that
    // follows open the list again.
    bool isOwn = !touched.empty() && (touched.front()->IsUnder(GetNode()) || touched.front()->IsUnder(*List));
    if (!isOwn)
        Close();
}

} // namespace Corvanne
