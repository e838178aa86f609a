/*
 * Drives an oven's animator from the number of bakes left in _info. A bake plays its start, then
 * UpdateCell stores the new durability, then the end clip is chosen by it. The tasks wait for the
 * animator to come to rest.
 */
#include "Game/Board/Cells/OvenCellObject.hpp"

#include "Engine/Motion/Animator.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(OvenCellObject);

void OvenCellObject::Initialize(const MergesCell& info, SkinType skin)
{
    CellObject::Initialize(info, skin);
    PlayAtOnce(*_animator, StateName("set_state"));
}

std::string OvenCellObject::StateName(std::string_view state) const
{
    return std::string(state) + (_info.CellDurability > 0 ? "_1" : "_0");
}

Task<> OvenCellObject::UpdateCell(MergesCell info)
{
    // Stored before the end of the bake is played: with durability gone from 1 to 0,
    // PlayEndChangeAnim picks "end_change_state_0".
    _info = info;
    return ShowDestroyEffect();
}

Task<> OvenCellObject::ShowDestroyEffect()
{
    PlayState(*_animator, "spawn_change_state");
    return WaitApplyAnim();
}

void OvenCellObject::ShowIdleEffect()
{
    // Waiting for "complete" keeps an idle move from cutting into a clip that still plays.
    if (!Locked && !IsHolding && _info.CellDurability > 0 && _animator->IsIn("complete"))
        PlayState(*_animator, "idle_state_1");
}

Task<> OvenCellObject::PlayStartChangeAnim()
{
    PlayAtOnce(*_animator, "start_change_state");
    _boardSettings->InvokeSound(PimbrelSound::Stove);
    return WaitApplyAnim();
}

Task<> OvenCellObject::PlayEndChangeAnim()
{
    PlayAtOnce(*_animator, StateName("end_change_state"));
    return WaitApplyAnim();
}

void OvenCellObject::Describe(MemberTable& table)
{
    CellObject::Describe(table);
    table.Member("Animator", &OvenCellObject::_animator).Required();
}

} // namespace Corvanne::Pimbrel
