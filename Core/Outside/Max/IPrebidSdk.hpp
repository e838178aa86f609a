#pragma once

#include "Engine/Flows/Task.hpp"

#include <string>

namespace Corvanne::Core {

// What a network would pay for one advertisement, or why it bids nothing. Only the mediation SDK can read it.
struct PrebidAnswer {
    bool IsBid = false;
    std::string Content;
};

enum class PrebidKind { Banner, Video };

// The outside SDK of a network that bids before the mediation begins. Its answers come on the main thread.
struct IPrebidSdk {
    virtual void Initialize(const std::string& appId) = 0;
    virtual void SetAdNetworkInfo(const std::string& mediation) = 0;
    virtual void EnableLogging(bool isEnabled) = 0;
    virtual void EnableTesting(bool isEnabled) = 0;
    virtual Task<PrebidAnswer> LoadBid(PrebidKind kind, int width, int height, std::string slotId) = 0;
    virtual ~IPrebidSdk() = default;
};

// Where there is no such network, nobody bids.
class SilentPrebidSdk final : public Object, public IPrebidSdk {
public:
    void Initialize(const std::string& appId) override {}
    void SetAdNetworkInfo(const std::string& mediation) override {}
    void EnableLogging(bool isEnabled) override {}
    void EnableTesting(bool isEnabled) override {}
    Task<PrebidAnswer> LoadBid(PrebidKind kind, int width, int height, std::string slotId) override
    {
        return FinishedTask(PrebidAnswer{.Content = "no bids"});
    }
};

} // namespace Corvanne::Core
