/*
 * Switches an add button between use and rest: the board, the counter, the picture and the
 * collider change together, so a hidden button can't be touched.
 */
#include "Game/Board/Boxes/BoxButton.hpp"

#include "Engine/Widgets/TapGuard.hpp"
#include "Game/Board/Boxes/AdditionalBoxCounter.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxButton);

void BoxButton::Describe(MemberTable& table)
{
    // The members of the base are described along with the button's own.
    PlateButton::Describe(table);
    table.Member("Root", &BoxButton::_root).Required();
    table.Member("Collider", &BoxButton::_collider).Required();
    table.Member("Counter", &BoxButton::_counter).Required();
}

void BoxButton::Created()
{
    PlateButton::Created();
    // Starts at rest until Initialize, so Dispose has to work on a button that was never
    // initialized.
    Dispose();
}

void BoxButton::Initialize(BoardSettings& board, IPlates& plates)
{
    SetBoard(&board);
    _counter->Initialize(plates);
    _isInitialized = true;
    _root->SetActive(true);
    _collider->SetEnabled(true);
    Require<TapGuard>().Begin();
}

void BoxButton::Dispose()
{
    SetBoard(nullptr);
    _counter->Dispose();
    _isInitialized = false;
    _root->SetActive(false);
    _collider->SetEnabled(false);
}

} // namespace Corvanne::Pimbrel
