/*
 * Shows progress through the boards as a row of dots. The dots come from the scene, so a count
 * only switches them on or off, and progress then gives each one its state.
 */
#include "Game/Session/PaginatorUI.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PaginatorItemUI);
SCENE_COMPONENT(PaginatorUI);

void PaginatorItemUI::Describe(MemberTable& table)
{
    table.Member("Toggle", &PaginatorItemUI::_toggle).Required();
    table.Member("Dot", &PaginatorItemUI::_dot).Required();
    table.Member("InProgressColor", &PaginatorItemUI::_inProgressColor);
    table.Member("NotFinishedColor", &PaginatorItemUI::_notFinishedColor);
}

void PaginatorItemUI::SetState(State state)
{
    _toggle->IsOn = state == State::Complete;
    _dot->Color = state == State::InProgress ? _inProgressColor : _notFinishedColor;
}

void PaginatorUI::Describe(MemberTable& table) { table.Member("Items", &PaginatorUI::_items); }

void PaginatorUI::SetCount(int count)
{
    // A count above the number of items simply shows them all.
    for (int i = 0; auto& item : _items)
        item->GetNode().SetActive(i++ < count);
}

void PaginatorUI::SetProgress(int number, bool isComplete)
{
    using enum PaginatorItemUI::State;
    // Boards are numbered from 1: at number 2, not yet won, the dots read Complete, InProgress,
    // NotStarted; once it is won, the second is Complete too.
    for (int i = 1; auto& item : _items) {
        bool isWon = i < number || (i == number && isComplete);
        item->SetState(isWon ? Complete : i == number ? InProgress : NotStarted);
        ++i;
    }
}

} // namespace Corvanne::Pimbrel
