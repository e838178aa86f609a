#pragma once

#include "CampaignSdk/LimitedTimeOfferBase.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Render/Image.hpp"

#include <string>

namespace Corvanne::Core {

class BattlePassService;
struct BattlePassInfo;
struct ILocalizer;
class QuellonService;
class Wallet;

// The badge of a battle pass: how far the player is in the present stage, and how many rewards are waiting. It glows
// while the player has completed a stage that the pass's panel hasn't shown yet. After the pass's end it stays until
// everything that was reached has been taken.
class BattlePassLto final : public Orbisk::LimitedTimeOfferBase {
public:
    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    void OnButtonClick() override;
    std::string GetFormattedTimer() override;
    void OfferAdded(const Orbisk::LtoInfo& offer) override;
    bool IsStillWanted() override;

private:
    void UpdateVisual();
    void Show(int progress, int stage, int rewards);

    Handle<Image> _progressSlider; // fills
    Handle<Node> _claimCounterHolder;
    Handle<Label> _claimCounterLabel;
    std::vector<Handle<Node>> _notActivatedStateObjects, _activatedStateObjects; // the latter while there is news
    BattlePassInfo* _battlePassInfo = nullptr;
    Disposables _following;

    Need<BattlePassService> _battlePassService{this};
    Need<ILocalizer> _localizer{this};
    Need<QuellonService> _quellonService{this};
    Need<Wallet> _wallet{this};
};

} // namespace Corvanne::Core
