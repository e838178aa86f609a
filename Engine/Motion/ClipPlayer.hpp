#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Motion/AnimatorController.hpp"
#include "Engine/Motion/ClipRig.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Scene/Component.hpp"

#include <string>
#include <string_view>

namespace Corvanne {

// Plays one clip at a time when code says so: a hand that taps, an oven that bakes. Its clips stand in the same kind of
// file as an Animator's, which needs no states then.
class ClipPlayer final : public Component {
public:
    AssetHandle<AnimatorController> Clips;
    std::string Animation; // played from the start of its life
    bool Loop = false;     // for that first one
    float TimeScale = 1;

    // Plays a clip from its beginning; its first pose shows when animators move next. False if there is no such clip.
    bool Set(std::string_view animation, bool loop);
    // Ends the clip without a word and gives all members the values from before.
    void Clear();

    const std::string& Current() const { return _current; } // empty if none was set
    bool IsLooping() const { return _loop; }
    float Duration(std::string_view animation) const; // 0 if there is none
    // Each time the clip has come to its end, with its name.
    Subject<const std::string&>& Completed() { return _completed; }

    void Created() override;
    void Enabled() override;
    void Disabled() override { _ticking.Dispose(); }
    static void Describe(MemberTable& table);

private:
    void Advance();
    void Prepare();

    ClipRig _rig;
    AssetHandle<AnimatorController> _prepared;
    std::shared_ptr<bool> _preparedLife;
    std::string _current;
    bool _loop = false;
    Subject<const std::string&> _completed;
    Subscription _ticking;
};

} // namespace Corvanne
