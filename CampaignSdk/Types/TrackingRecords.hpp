// What the game hands over when it reports what the player did. Texts that are empty stand for none.
#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>
#include <string>

namespace Corvanne::Orbisk {

// How much of an item the player got or lost.
struct BonusInfo {
    std::string BonusName;
    int Quantity = 0;
    int FinalBalance = 0;
    std::string Group;

    static void Describe(Utilities::MemberTable& table);
};

// The store's product behind an income.
struct ProductInfo {
    std::string ProductId, Price, Currency;
};

enum class AdsMediation { Applovin, IronSource };

// An advertisement that was seen, as the mediator reports it.
struct IAdsImpression {
    AdsMediation Mediation;
    std::string Id, Network;

    virtual ~IAdsImpression() = default;
    virtual Utilities::Json ToJson() const = 0;

protected:
    explicit IAdsImpression(AdsMediation mediation) : Mediation(mediation) {}
};

struct ApplovinAdsImpression final : IAdsImpression {
    std::string ImpressionId;
    std::optional<double> Revenue;
    std::string Precision;

    ApplovinAdsImpression() : IAdsImpression(AdsMediation::Applovin) {}
    Utilities::Json ToJson() const override;
    static void Describe(Utilities::MemberTable& table);
};

struct IronSourceAdsImpression final : IAdsImpression {
    std::string AdUnit, InstanceName;
    std::optional<double> Revenue;
    std::string Precision, Ab, AuctionId, SegmentName;
    std::optional<double> LifetimeRevenue;
    std::string EncryptedCpm;

    IronSourceAdsImpression() : IAdsImpression(AdsMediation::IronSource) {}
    Utilities::Json ToJson() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Orbisk
