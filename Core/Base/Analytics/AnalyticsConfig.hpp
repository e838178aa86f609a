#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

#include <cstdint>
#include <set>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What one analytics back end gets to know.
struct AnalyticsDriverConfig {
    // Keeps an event, or some of its parameters, from a back end. There is one filter for each event.
    struct EventData {
        std::string Name;
        std::set<std::string> DisabledParams;
        bool FullyDisabled = false;

        // Whether it filters anything.
        bool MakeSense() const { return FullyDisabled || !DisabledParams.empty(); }
        bool operator<(const EventData& other) const { return Name < other.Name; }
        static void Describe(Utilities::MemberTable& table);
    };

    bool Enabled = true;
    bool VerboseLogging = false;
    std::set<EventData> EventsData;
    std::vector<std::string> Properties; // names of the user properties that it gets

    const EventData* Filter(const std::string& event) const;
    static void Describe(Utilities::MemberTable& table);
};

struct FirebaseConfig : AnalyticsDriverConfig {
    bool EnableLTVTracking = false; // whether the player's lifetime value is reported
    static void Describe(Utilities::MemberTable& table);
};

struct AppMetricaConfig : AnalyticsDriverConfig {
    std::string ApiKey;
    bool ExceptionsReporting = true;
    std::uint32_t SessionTimeoutSec = 10;
    bool LocationTracking = false;
    bool HandleFirstActivationAsUpdate = false;
    bool StatisticsSending = true;
    static void Describe(Utilities::MemberTable& table);
};

class AnalyticsConfig final : public ConfigSection {
public:
    bool EnableLogging = false; // writes every event to the log
    FirebaseConfig FirebaseDriverData;
    AnalyticsDriverConfig QuellonDriverData;
    AppMetricaConfig AppMetricaDriverData;
    AnalyticsDriverConfig FacebookDriverData;
    std::set<std::string> ExclusionEvents; // events that no back end gets

    std::string Name() const override { return "Analytics"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
