#pragma once

#include "Core/Offers/Bonuses/CounterBounce.hpp"
#include "Core/Panels/Components/ProgressBar.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

class CommonProfile;
class ProgressChestProcessor;

// The chest on the home screen, with a bar that tells how full it is.
class ProgressChestController : public Component {
public:
    // Seen only if there are chests at all. It shows what the player saw last.
    void SetActive(bool isWanted);
    // The player looks at it now: the bar runs to what there is, and from now on follows it.
    void Begin();

    void Construct() override;
    static void Describe(MemberTable& table);

protected:
    // Draws so many points, and parts of one while the bar runs.
    virtual void SetValue(float value, int capacity);

    Handle<Label> _counter;
    Handle<ProgressBar> _progress;

private:
    void ShowPoints();
    void FinishShowing(int points);

    Handle<Button> _button;
    float _fillAnimationDuration = 1;
    Handle<Animator> _chestAnimator;
    Tween _tweener;
    CounterBounce _bounce;
    Need<ProgressChestProcessor> _processor{this};
    Need<CommonProfile> _commonProfile{this};
};

} // namespace Corvanne::Core
