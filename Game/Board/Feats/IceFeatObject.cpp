/*
 * Shows ice losing or regaining layers, with clips named after the durability. Each change clears
 * _change, which stops the waits of the one before, and then takes a new token. A hit or a
 * destruction shakes first and goes on only if the shaking wasn't cut short.
 */
#include "Game/Board/Feats/IceFeatObject.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(IceFeatObject);

void IceFeatObject::Initialize(const MergesCell& info, SkinType skin)
{
    FeatObject::Initialize(info, skin);
    // Ends pending waits when the view goes back, so they don't play on in its next use.
    UntilReturned() += Subscription([this] { _change.Clear(); });
    PlayAtOnce(*_animator, StateName("set_state"));
}

std::string IceFeatObject::StateName(std::string_view state) const
{
    return std::string(state) + "_" + std::to_string(_info.FeatDurability);
}

Task<> IceFeatObject::UpdateCell(MergesCell info)
{
    // Compared before _info is overwritten. From 3 to 2 is a hit and plays "change_state_2"; from
    // 2 to 3 is an undo and plays "undo_state_3" without shaking.
    bool isUndo = info.FeatDurability > _info.FeatDurability;
    _info = info;
    _change.Clear();
    if (!isUndo && !co_await Shake(_change.Token()))
        co_return;
    PlayState(*_animator, StateName(isUndo ? "undo_state" : "change_state"));
    PlaySound(_info.FeatDurability);
    co_await WaitComplete(_animator);
}

Task<> IceFeatObject::ShowDestroyEffect()
{
    _change.Clear();
    // Kept for all the waits below: after a later change, _change would hand out that change's
    // token instead.
    auto token = _change.Token();
    if (!co_await Shake(token))
        co_return;
    PlayState(*_animator, "change_state_0");
    PlaySound(0);
    if (co_await TryWaitFor(WaitComplete(_animator), token))
        co_await TryDelay(_explosionTime, token);
}

Task<bool> IceFeatObject::Shake(std::stop_token token)
{
    PlayState(*_animator, "shaking");
    return TryDelay(_mergesConfig->IceShakingDuration, token);
}

void IceFeatObject::Describe(MemberTable& table)
{
    FeatObject::Describe(table);
    table.Member("ExplosionTime", &IceFeatObject::_explosionTime);
}

} // namespace Corvanne::Pimbrel
