/*
 * Puts the calendar and the chest bar on one screen, has both drawn anew when the service reports
 * another day or month, and asks the processor for a waiting chest at initialization and at later
 * enablings.
 */
#include "Core/Offers/DailyChallenge/DailyChallengePanel.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DailyChallengePanel);

void DailyChallengePanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("Calendar", &DailyChallengePanel::_calendar).Required();
    table.Member("ChestProgress", &DailyChallengePanel::_chestProgress).Required();
}

void DailyChallengePanel::Initialize()
{
    Panel::Initialize();
    _calendar->Initialize();
    _chestProgress->Initialize();
    _disposers += _service->OnDayChanged().Subscribe([this] { OnChanged(); });
    _disposers += _service->OnMonthChanged().Subscribe([this](bool) { OnChanged(); });
    _isInitialized = true;
    ClaimChest();
}

void DailyChallengePanel::Enabled()
{
    Panel::Enabled();
    // Before Initialize has run there is nothing to do here, since Initialize ends with a claim of
    // its own.
    if (_isInitialized)
        ClaimChest();
}

void DailyChallengePanel::OnChanged()
{
    _calendar->Invalidate();
    _chestProgress->UpdateProgress();
}

void DailyChallengePanel::ClaimChest()
{
    // The token ends the claim's waits when the panel is destroyed.
    if (IsActiveAndEnabled())
        Detach(_processor->GetGiftIfAvailable(DestroyToken()));
}

} // namespace Corvanne::Core
