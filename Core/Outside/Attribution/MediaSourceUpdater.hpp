#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class QuellonInitializer;
struct IAttribution;

// Tells the campaign SDK which advertisement brought the player, and by which id attribution knows the device.
class MediaSourceUpdater final : public Service {
public:
    std::string LogTag() const override { return "Orbisk"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<IAttribution*> _attribution{this};
    After<QuellonInitializer> _after{this};
};

} // namespace Corvanne::Core
