/*
 * Answers from the configuration whether a promo panel comes at a given place, and which panel
 * that is. The places are JSON text that maps a name to a boolean, and it is parsed anew at each
 * question.
 */
#include "Core/Offers/BattlePass/BattlePassPromoPanelProvider.hpp"

#include "CampaignSdk/LocalServer/KnownFeature.hpp"
#include "Core/Base/Config/IJsonSerializer.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"

#include <map>

namespace Corvanne::Core {

namespace {

const Orbisk::KnownFeature Placements("battle_pass_paid_popup_placement", [](const Utilities::Json& json,
                                                                             Utilities::JsonReader& reader) {
    using Provider = BattlePassPromoPanelProvider;
    std::map<std::string, bool> placements;
    reader.Read(json, placements);
    // The names are checked here just when the reader's rules refuse unknown keys.
    for (auto& [name, isOffered] : placements)
        if (reader.rules.refuseUnknownKeys && name != Provider::PromoPlacementActivate &&
            name != Provider::PromoPlacementAdditional && name != Provider::PromoPlacementPaidTrack)
            reader.Attempt(name, [&] { reader.Fail("the pass has no such place"); });
});

} // namespace

IPanel<CreativePanel>* BattlePassPromoPanelProvider::GetPromoPanel() const
{
    auto& id = _battlePassConfig->BattlePassPromoPopupType;
    // An id that the container can't resolve is treated like an empty one: the common promo panel
    // takes over.
    auto own = id.empty() ? nullptr : _diContainer->TryResolve<IPanel<CreativePanel>>(id);
    return own ? own : _diContainer->TryResolve<IPanel<CreativePanel>>(PanelIds::BattlePassPromo);
}

bool BattlePassPromoPanelProvider::IsPromoPanelShouldBeDisplayed(const std::string& placement) const
{
    std::map<std::string, bool> placements;
    _jsonSerializer->TryDeserialize(_battlePassConfig->BattlePassPromoPopupPlacement, placements);
    // A place that isn't listed counts as not offered, so {"activate": true} brings the panel at
    // the large button alone.
    auto found = placements.find(placement);
    return found != placements.end() && found->second;
}

} // namespace Corvanne::Core
