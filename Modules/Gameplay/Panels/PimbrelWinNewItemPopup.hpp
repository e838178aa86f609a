#pragma once

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/Image.hpp"
#include "Modules/Gameplay/Panels/GameplayWinPopup.hpp"

namespace Corvanne::Pimbrel {

class IconsConfig;
class PimbrelSessionConfig;
struct ProgressItemData;

// The win screen of regular play. It also shows the sweet that the player is about to earn: with every order a bit more
// of it comes out of its veil, and the last one gives it to them.
class PimbrelWinNewItemPopup final : public GameplayWinPopup {
public:
    static void Describe(MemberTable& table);

    // How much of the item is still veiled at a level. One without a duration is never.
    static float Veiled(const ProgressItemData& item, int level);

protected:
    void Initialize() override;
    void DeInitialize() override;
    const std::string& NextLineKey() const override;
    Task<> OnContinue() override;

private:
    // The item on its way to a level, or one that was reached since an earlier one; null when there are no more.
    const ProgressItemData* FindItem(int level, int since) const;
    void ShowItem(const ProgressItemData* item);
    Task<> ShowProgress(std::stop_token token);
    Task<> Unlock(int level, std::stop_token token);

    Handle<Animator> _animator; // triggers "play_open" and "play_hide_new_item"
    Handle<Node> _elementContainer;
    Handle<Image> _itemInPopup, _unlockFullScreenItem;
    Handle<Image> _progress; // what has come out of the veil
    float _fillAnimationDuration = 1;
    Handle<Core::AudioInvoker> _newElementAudio;
    std::string _subtitleItemProgressKey = "pimbrel.win.screen.new.item.subtitle";
    const ProgressItemData* _item = nullptr;
    std::stop_source _closing;
    Subscription _inputBlock; // while an item is unlocked
    Need<IconsConfig> _iconsConfig{this};
    Need<PimbrelSessionConfig> _sessionConfig{this};
};

} // namespace Corvanne::Pimbrel
