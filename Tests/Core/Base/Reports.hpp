/*
 * Records each analytics event as one line of text, its name followed by its parameters, so a test
 * can compare what was sent; loading finishes at once and user properties are dropped.
 */
#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"

namespace Corvanne::Core {

// A back end that remembers what it was told: "links_tapped type=terms".
struct Reports final : AnalyticsDriver {
    AnalyticsDriverConfig config;
    std::vector<std::string> sent;

    const AnalyticsDriverConfig& Config() const override { return config; }
    void SetUserProperties(const Utilities::NamedValues&) override {}
    Task<> InternalLoad() override { return FinishedTask(); }
    void SendEvent(const std::string& name, const AnalyticsParams& params) override
    {
        sent.push_back(name);
        for (auto& [key, value] : params)
            sent.back() += " " + key + "=" + value;
    }
};

} // namespace Corvanne::Core
