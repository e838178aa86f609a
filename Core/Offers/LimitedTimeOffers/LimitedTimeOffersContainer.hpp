#pragma once

#include "CampaignSdk/LimitedTimeOfferBase.hpp"
#include "Core/Base/Config/IRemoteConfig.hpp"
#include "Core/Offers/LimitedTimeOffers/ILtoTemplateProvider.hpp"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

// Any badge that is told its spot.
using LimitedTimeOfferDynamic = Orbisk::LimitedTimeOfferBase;

// Places the badges of offers on a screen. The remote value "lto_positions" names the spots of each group of places, in
// their order: { "left": [ "wheel_badge", "chain_badge" ], "right": [ "disco_badge" ] }. An offer whose spot it doesn't
// name has no badge until it does.
class LimitedTimeOffersContainer final : public Component {
public:
    struct LimitedOffersGroupData {
        std::string Group;
        Handle<Node> Content; // the badges' parent
        static void Describe(MemberTable& table);
    };

    const std::vector<LimitedOffersGroupData>& Groups() const { return _groups; }
    // Every badge that was placed.
    const Subject<LimitedTimeOfferDynamic&>& OnOfferAdded() const { return _onOfferAdded; }

    void Started() override { Detach(Initialize()); }
    static void Describe(MemberTable& table);

private:
    using Layout = std::vector<std::pair<std::string, std::vector<std::string>>>; // spots by group

    Task<> Initialize();
    void PlaceOfferAt(const std::string& spot);
    Task<> PlaceOffer(Orbisk::LtoInfo offer);
    Task<std::string> GetLtoTemplate(Orbisk::LtoInfo offer);
    void OnFeaturesUpdated();
    void PlaceEndedOffers();
    bool HasBadge(const std::string& spot) const;
    void RemoveBadge(const std::string& spot);

    const Layout* GetModel();
    std::optional<Layout> Parse(const std::string& text) const;
    Node* ContentOf(const std::string& spot);
    Node* ContentOfGroup(const std::string& group) const;
    void OrderBadges();

    std::string _template;
    std::vector<LimitedOffersGroupData> _groups;
    Need<Container> _container{this};
    Need<IRemoteConfig> _remoteConfig{this};
    Need<All<ILtoTemplateProvider>> _templateProviders{this};

    std::vector<Handle<LimitedTimeOfferDynamic>> _offers;
    std::map<std::string, std::string> _templates; // of the badges, by spot
    std::set<std::string> _plain;                  // offers whose own badge can't be had
    Subject<LimitedTimeOfferDynamic&> _onOfferAdded;
    std::string _currentJson;
    std::optional<Layout> _currentModel;
};

} // namespace Corvanne::Core
