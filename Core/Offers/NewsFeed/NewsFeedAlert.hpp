#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

class CommonProfile;
class QuellonService;
class Wallet;

// Stands on the button of the news and says how many of them the player hasn't seen.
class NewsFeedAlert final : public Component {
public:
    void Started() override;
    static void Describe(MemberTable& table);

private:
    Task<> Follow();
    void Evaluate();
    bool IsNews(const Orbisk::ProductDef& product) const;

    std::string _newsFeedSpot = "news_feed"_spot;
    Handle<Node> _alertMarker;
    Handle<Label> _newsNotViewedCount;
    Need<CommonProfile> _commonProfile{this};
    Need<QuellonService> _quellonService{this};
    Need<Wallet> _wallet{this};
};

} // namespace Corvanne::Core
