#pragma once

#include "Core/Offers/BattlePass/BattlePassScrollView.hpp"
#include "Core/Offers/BattlePass/BattlePassStageCounter.hpp"

namespace Corvanne::Core {

// Scrolls the list along while its stages fill, and opens their rewards. Rows out of sight are drawn right when they
// come.
class BattlePassProgressUpdaterScroller final : public BattlePassStageCounter {
public:
    void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) override;
    Task<> UpdateTo(int newCurrencyValue, int newLevelValue, std::stop_token token) override;
    Task<> UpdateToPurchasedState(bool state, std::stop_token token) override;
    static void Describe(MemberTable& table);

protected:
    Task<> FillStage(int stage, int newCurrency, std::stop_token token) override;
    Task<> CompleteStage(int stage, std::stop_token token) override;

private:
    float _scrollDuration = 0.25f, _scrollSingleDuration = 0.5f, _itemFillDuration = 0.5f;
    Handle<BattlePassScrollView> _scrollView;
    const BattlePassUserInfo* _userInfo = nullptr;
    bool _lastKnownPurchasedState = false;
};

} // namespace Corvanne::Core
