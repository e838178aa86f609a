/*
 * Looks up the battle pass's promo panel and tells whether a placement shows it, both from the
 * config.
 */
#include "Core/App/BattlePass/UI/BattlePassPromoPanelProvider.hpp"

#include "Core/App/Serializers/IJsonSerializer.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/Panels/PanelIds.hpp"

#include <map>

namespace Corvanne::Core {

IPanel<CreativePanel>* BattlePassPromoPanelProvider::GetPromoPanel() const
{
    auto& id = _battlePassConfig->BattlePassPromoPopupType;
    // An empty id, or one with no panel bound to it, falls back to the common panel, which may be
    // null as well.
    auto own = id.empty() ? nullptr : _diContainer->TryResolve<IPanel<CreativePanel>>(id);
    return own ? own : _diContainer->TryResolve<IPanel<CreativePanel>>(PanelIds::BattlePassPromo);
}

bool BattlePassPromoPanelProvider::IsPromoPanelShouldBeDisplayed(const std::string& placement) const
{
    std::map<std::string, bool> placements;
    _jsonSerializer->TryDeserialize(_battlePassConfig->BattlePassPromoPopupPlacement, placements);
    // {"shop": true, "menu": false} gives true for shop alone; an unlisted placement gives false.
    auto found = placements.find(placement);
    return found != placements.end() && found->second;
}

} // namespace Corvanne::Core
