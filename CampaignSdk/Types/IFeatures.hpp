#pragma once

#include "CampaignSdk/Utils/CrossThreadEvent.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// The source of named settings that the makers change after a release. A name is known under one kind only.
class IFeatures {
public:
    virtual ~IFeatures() = default;

    // After the present values have changed.
    virtual const CrossThreadEvent<>& OnUpdate() const = 0;
    // Whether the back end has ever sent any.
    virtual bool IsCurrentFeaturesParsed() const = 0;

    // Each answers whether it is known; if not, the value is false, 0 or empty.
    virtual bool TryGetBool(std::string_view name, bool& value) const = 0;
    virtual bool TryGetNumber(std::string_view name, double& value) const = 0;
    virtual bool TryGetString(std::string_view name, std::string& value) const = 0;
    // Throw std::invalid_argument for an unknown name.
    bool GetBool(std::string_view name) const;
    double GetNumber(std::string_view name) const;
    std::string GetString(std::string_view name) const;
};

} // namespace Corvanne::Orbisk
