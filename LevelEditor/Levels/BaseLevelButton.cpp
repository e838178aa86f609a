/*
 * Connects the buttons of a list row with the virtual handlers of its class. Describe ties the
 * handles to named members of the scene, Created subscribes to the clicks, and a click then runs
 * the handler as the derived row overrides it. ButtonState shows by colour whether the row is
 * selected.
 */
#include "LevelEditor/Levels/BaseLevelButton.hpp"

namespace Corvanne::LevelEditor {

void BaseLevelButton::Describe(MemberTable& table)
{
    table.Member("LevelInfo", &BaseLevelButton::_levelInfo).Required();
    table.Member("Background", &BaseLevelButton::_background).Required();
    table.Member("LevelButton", &BaseLevelButton::_levelButton).Required();
    table.Member("UpButton", &BaseLevelButton::_upButton).Required();
    table.Member("DownButton", &BaseLevelButton::_downButton).Required();
    table.Member("DeleteButton", &BaseLevelButton::_deleteButton).Required();
    table.Member("CopyButton", &BaseLevelButton::_copyButton).Required();
    table.Member("AutoSolverButton", &BaseLevelButton::_autoSolverButton).Required();
}

void BaseLevelButton::Created()
{
    using Call = void (BaseLevelButton::*)();
    // A pointer to a virtual member still calls the override, so this one table serves derived
    // rows too. The subscriptions capture this and are therefore bound to the row's own lifetime.
    for (auto& [button, call] :
         std::initializer_list<std::pair<Handle<Button>, Call>>{{_levelButton, &BaseLevelButton::OnClickLevel},
                                                                {_upButton, &BaseLevelButton::OnClickUp},
                                                                {_downButton, &BaseLevelButton::OnClickDown},
                                                                {_deleteButton, &BaseLevelButton::OnClickDelete},
                                                                {_copyButton, &BaseLevelButton::OnClickCopyLevel},
                                                                {_autoSolverButton, &BaseLevelButton::TrySolveLevel}})
        UntilDestroyed() += button->Clicked().Subscribe([this, call] { (this->*call)(); });
}

void BaseLevelButton::ButtonState(bool selected)
{
    // Channels run from 0 to 1: 145 of 255 is about 0.57.
    constexpr Color chosen{40 / 255.f, 145 / 255.f, 160 / 255.f}, normal{70 / 255.f, 70 / 255.f, 70 / 255.f};
    _background->Color = selected ? chosen : normal;
}

} // namespace Corvanne::LevelEditor
