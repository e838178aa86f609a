#pragma once

#include "Core/Panels/Components/ProgressBar.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {

class DailyChallengeProcessor;
class DailyChallengeProfile;
class DailyChallengeService;

// A chest on the bar.
class DailyChallengeProgressGiftController final : public Component {
public:
    Handle<Label> Text;
    Handle<Image> Image;
    Handle<Animator> Animator;
    Sprite SpriteOpened, SpriteClosed; // the picture's own if the closed one is left out

    void Created() override;
    static void Describe(MemberTable& table);
};

// How far the shown month is passed on the way to its chests. Days that were passed since the player last looked fill
// the bar before their eyes; only then is a chest given.
class DailyChallengeProgressController : public Component {
public:
    using Step = std::function<Task<>()>;

    void Initialize(); // at every show
    // What is waited for before the bar fills, and what follows.
    void SetAnimationEventFunction(Step waitBeforeAnimate, Step afterCompleteAnimation);
    void UpdateProgress() { Detach(UpdateProgressAsync()); }
    Task<> UpdateProgressAsync();
    bool IsNeedAnimate() const { return _isNeedAnimate; }

    static void Describe(MemberTable& table);

protected:
    virtual void OnChestSpritesUpdated(DailyChallengeProgressGiftController& gift, bool isOpened) {}
    virtual void SetValue(float value, int capacity);

private:
    void PlaceChests();
    void UpdateChestAnimation();
    void UpdateChestSprites();
    void UpdateChestText();
    void OnFilled(std::size_t month);

    std::string _chestGradeKey = "daily.challenge.main.screen.progress.wins";
    float _fillAnimationDuration = 1;
    Handle<ProgressBar> _slider;
    std::vector<Handle<DailyChallengeProgressGiftController>> _chests; // in the order of their capacity

    Tween _tweener;
    Step _waitBeforeAnimate, _afterCompleteAnimation;
    bool _isNeedAnimate = false;
    Disposables _compositeDisposable;
    Need<DailyChallengeProcessor> _processor{this};
    Need<DailyChallengeProfile> _challengeProfile{this};
    Need<DailyChallengeService> _challengeService{this};
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
