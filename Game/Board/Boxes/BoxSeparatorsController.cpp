/*
 * Spreads separator nodes evenly down a box whose slots are all of the locked kind. ShowSeparators
 * either clears the lines or brings their number to one fewer than the slots, then sets their
 * heights from the world places of the two end cells. The nodes are kept between calls, so only
 * the difference is spawned or destroyed. Initialize must have supplied the board before a box
 * that needs lines is shown.
 */
#include "Game/Board/Boxes/BoxSeparatorsController.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxUtils.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxSeparatorsController);

void BoxSeparatorsController::Describe(MemberTable& table)
{
    table.Member("Root", &BoxSeparatorsController::_root).Required();
    table.Member("Separator", &BoxSeparatorsController::_separator);
    table.Member("BeyondEnds", &BoxSeparatorsController::_beyondEnds);
    table.Member("AboveFirst", &BoxSeparatorsController::_aboveFirst);
}

void BoxSeparatorsController::ShowSeparators(const std::vector<BoxBackgroundData>& items)
{
    // The empty test is needed: IsNeedSeparators answers true for no items, and size() - 1 would
    // wrap round to a huge count.
    if (items.empty() || !BoxUtils::IsNeedSeparators(items))
        return RemoveSeparators();
    Resize(items.size() - 1);
    auto place = [&](Coord coord) { return _board->GetCellPosition(coord); };
    auto first = place(BoxUtils::GetFirstItem(items)), last = place(BoxUtils::GetLastItem(items));
    // Three slots whose end centres lie 5 apart give (5 + 2.5) / 3 = 2.5. With the first centre at
    // 10, spacing starts at 11 and the lines lie at 8.5 and 6.
    float step = ((first - last).Length() + _beyondEnds) / static_cast<float>(items.size());
    float y = first.y + _aboveFirst;
    for (auto& separator : _separators) {
        // Only the height changes; x and z stay as they were spawned under the root.
        auto position = separator->WorldPosition();
        position.y = y -= step;
        separator->SetWorldPosition(position);
    }
}

void BoxSeparatorsController::Resize(std::size_t count)
{
    for (; _separators.size() > count; _separators.pop_back())
        if (_separators.back())
            _separators.back()->Destroy();
    while (_separators.size() < count)
        _separators.emplace_back(Templates::Spawn(_separator, _root));
}

} // namespace Corvanne::Pimbrel
