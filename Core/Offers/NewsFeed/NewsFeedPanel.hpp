#pragma once

#include "Core/Money/Campaigns/ListCreativePanel.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class NetworkService;

// The news: one card for each product of a campaign, with a picture, a text and, where there is something to do, a
// button.
class NewsFeedPanel final : public ListCreativePanel {
public:
    NewsFeedPanel();
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    const RowTemplate* GetTemplate(const Orbisk::ProductDef& product) override;
    IRecycledCellView& FillRow(RecyclingList& list, const Row& row) override;

private:
    void OnProductClicked(Orbisk::ProductPtr product);
    Task<> RefreshWhenOnline(std::stop_token end);

    RowTemplate _newsFeedItemDefault, _newsFeedItemInfo; // the second for what only tells something
    Need<AnalyticsService> _analyticsService{this};
    Need<NetworkService> _networkService{this};
};

} // namespace Corvanne::Core
