#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

class MaxMediator;
struct IAppEventRelay;
struct IMaxSdk;

// The page of the advertisement mediator: what is loaded, who wants the banner, and advertisements to look at.
class MaxDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Max Ads Mediator"; }
    float SortingWeight() const override { return 1.1f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    void DrawBanner();
    using Load = decltype(&IAdsMediator::LoadRewardVideoAsync);
    using ShowOperation = decltype(&IAdsMediator::ShowRewardedVideoAsync);
    Task<> Show(Load load, ShowOperation show);

    Need<MaxMediator> _mediator{this};
    Need<IMaxSdk> _sdk{this};
    Need<IAppEventRelay> _events{this};
};

} // namespace Corvanne::Core
