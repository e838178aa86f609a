#pragma once

#include "Engine/Observables/Property.hpp"
#include "Utilities/MemberTable.hpp"

#include <memory>
#include <string>

namespace Corvanne::Core {

// Which advertisement brought the player here, in the words of the attribution service.
struct AttributionInfo {
    std::string NetworkName;
    std::string CampaignName;
    std::string AdGroup;
    std::string Creative;
    std::string ClickLabel;

    static void Describe(Utilities::MemberTable& table);
};

// What the attribution service knows about this installation. It all comes late, or never.
struct IAttribution {
    // The id by which the service knows the device. Empty until then.
    virtual const Property<std::string>& AdId() const = 0;
    // Each report is a new object; null until the first.
    virtual const Property<std::shared_ptr<const Core::AttributionInfo>>& AttributionInfo() const = 0;
    // The link that led to the installation. Empty until then.
    virtual const Property<std::string>& Deeplink() const = 0;
    virtual ~IAttribution() = default;
};

} // namespace Corvanne::Core
