#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Engine/Flows/Task.hpp"

#include <optional>
#include <string>

namespace Corvanne::Core {

// Gives some offers a badge of their own.
struct ILtoTemplateProvider {
    virtual bool IsSupported(const Orbisk::LtoInfo& offer) const = 0;
    // The badge's path in Assets/; empty takes the usual one.
    virtual Task<std::string> GetLtoTemplate() = 0;
    // An offer that has ended at this spot, and still has something for the player.
    virtual std::optional<Orbisk::LtoInfo> EndedOfferAt(const std::string&) { return {}; }
    virtual ~ILtoTemplateProvider() = default;
};

} // namespace Corvanne::Core
