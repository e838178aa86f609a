#include "Core/Offers/BattlePass/BattlePassPromoPanelProvider.hpp"

#include "Core/Base/Config/IJsonSerializer.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"

#include <map>

namespace Corvanne::Core {

IPanel<CreativePanel>* BattlePassPromoPanelProvider::GetPromoPanel() const
{
    auto& id = _battlePassConfig->BattlePassPromoPopupType;
    auto own = id.empty() ? nullptr : _diContainer->TryResolve<IPanel<CreativePanel>>(id);
    return own ? own : _diContainer->TryResolve<IPanel<CreativePanel>>(PanelIds::BattlePassPromo);
}

bool BattlePassPromoPanelProvider::IsPromoPanelShouldBeDisplayed(const std::string& placement) const
{
    std::map<std::string, bool> placements;
    _jsonSerializer->TryDeserialize(_battlePassConfig->BattlePassPromoPopupPlacement, placements);
    auto found = placements.find(placement);
    return found != placements.end() && found->second;
}

} // namespace Corvanne::Core
