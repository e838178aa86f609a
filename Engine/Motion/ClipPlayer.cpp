/*
 * Plays one clip at a time from an asset through a rig that ticks in the animation phase while the
 * component is enabled. Set and Advance first go through Prepare, which binds the rig anew when
 * the asset has changed.
 */
#include "Engine/Motion/ClipPlayer.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Scene/Node.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne {

SCENE_COMPONENT(ClipPlayer);

void ClipPlayer::Describe(MemberTable& table)
{
    table.Member("Clips", &ClipPlayer::Clips);
    table.Member("Animation", &ClipPlayer::Animation);
    table.Member("Loop", &ClipPlayer::Loop);
    table.Member("TimeScale", &ClipPlayer::TimeScale);
}

void ClipPlayer::Created()
{
    Prepare();
    if (!Animation.empty())
        Set(Animation, Loop);
}

void ClipPlayer::Enabled()
{
    _ticking = FrameLoop::Every(FramePhase::Animation, [this] { Advance(); });
}

void ClipPlayer::Prepare()
{
    // Both the asset and the life must be those of the last binding for its lookups to stay in
    // use.
    if (Clips == _prepared && _preparedLife == Life())
        return;
    _prepared = Clips;
    _preparedLife = Life();
    _current.clear();
    if (Clips)
        _rig.Bind(*this, Clips->clips, Clips.Path());
}

bool ClipPlayer::Set(std::string_view animation, bool loop)
{
    Prepare();
    auto clip = Clips ? Clips->FindClip(animation) : nullptr;
    // An unknown name leaves _current and the rig as Prepare left them.
    if (!clip) {
        Log::Error(fmt::format("{}: {} has no clip {}", Place(), Clips ? Clips.Path() : "no file", animation));
        return false;
    }
    _current = animation;
    _loop = loop;
    _rig.Start(clip, loop);
    return true;
}

void ClipPlayer::Clear()
{
    _current.clear();
    // Without a clip later steps write nothing, so the restored values stand.
    _rig.Start(nullptr, false);
    _rig.Restore();
}

float ClipPlayer::Duration(std::string_view animation) const
{
    auto clip = Clips ? Clips->FindClip(animation) : nullptr;
    return clip ? clip->length : 0;
}

void ClipPlayer::Advance()
{
    Prepare();
    // Start sets the count back to 0, so an event that sets another clip during the step keeps the
    // old one from being published as completed.
    auto rounds = _rig.Rounds();
    _rig.Advance(Time::Delta() * TimeScale);
    if (_rig.Rounds() > rounds) {
        auto name = _current; // a handler may set another one
        _completed.Publish(name);
    }
}

} // namespace Corvanne
