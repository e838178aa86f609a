/*
 * Base of the obstacle views: resets the carried state when a view is used again, and lets
 * subclasses play a sound by durability from a table set up with the view.
 */
#include "Game/Board/Feats/FeatObject.hpp"

#include "Engine/Motion/Animator.hpp"
#include "Game/Board/BoardSettings.hpp"

namespace Corvanne::Pimbrel {

void AnimationSoundInfo::Describe(MemberTable& table)
{
    table.Member("State", &AnimationSoundInfo::State);
    table.Member("Sound", &AnimationSoundInfo::Sound);
}

void FeatObject::Initialize(const MergesCell& info, SkinType skin)
{
    BoardItem::Initialize(info, skin);
    IsMoving = false;
}

void FeatObject::PlaySound(int state)
{
    // The first entry for the state counts; a state without an entry stays silent.
    auto found = std::ranges::find(_sounds, state, &AnimationSoundInfo::State);
    if (found != _sounds.end())
        _boardSettings->InvokeSound(found->Sound, 0.1f);
}

void FeatObject::Describe(MemberTable& table)
{
    BoardItem::Describe(table);
    table.Member("Animator", &FeatObject::_animator).Required();
    table.Member("Sounds", &FeatObject::_sounds);
}

} // namespace Corvanne::Pimbrel
