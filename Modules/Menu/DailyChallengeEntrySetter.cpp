/*
 * Stores its own entry value in the shared SessionInfo on a click, from where
 * DailyChallengePanelController reads and reports it when the daily challenge screen opens.
 */
#include "Modules/Menu/DailyChallengeEntrySetter.hpp"

#include "Engine/Widgets/Button.hpp"
#include "Game/Profiles/SessionInfo.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeEntrySetter);

void DailyChallengeEntrySetter::Describe(MemberTable& table)
{
    table.Member("EntryFrom", &DailyChallengeEntrySetter::_entryFrom);
}

// Before anybody else hears of the click.
void DailyChallengeEntrySetter::Created()
{
    UntilDestroyed() +=
        Require<Button>().Clicked().Subscribe([this] { _sessionInfo->DailyChallengeEntry = _entryFrom; });
}

} // namespace Corvanne::Pimbrel
