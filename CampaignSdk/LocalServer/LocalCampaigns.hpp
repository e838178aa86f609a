// What a person may write into the files of campaigns, and how the plug-in hands it on. What an entry leaves out has
// these defaults; an unknown key is an error, so that a slip of the pen is seen.
#pragma once

#include "CampaignSdk/Internal/CampaignScreen.hpp"
#include "CampaignSdk/Internal/ProductType.hpp"
#include "CampaignSdk/Types/Campaigns.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/NamedEnum.hpp"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// Read as it is, handed on as the text of itself.
template <class T>
struct Packed {
    T value;
};

// Read by name or number, handed on as an object that gives the number.
template <class E>
struct PluginEnum {
    E value{};
};

using LocalAttributes = Packed<Utilities::BoxedMap>;

struct LocalResource {
    ArtifactType type = ArtifactType::Image;
    std::string url;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalCard {
    LocalAttributes attributes;
    std::string title, labelText;
    std::optional<LocalResource> resource;
    std::string actionButton, closeButton;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalProduct {
    std::string productId;
    ProductType productType = ProductType::Consumable;
    int count = 1;
    Utilities::BoxedMap productContext;
    std::string link, promoAppPackageName, promoAppUrl;
    std::optional<LocalCard> cardCreative;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalScreen {
    PluginEnum<ScreenType> type{ScreenType::NoUI};
    std::string screenId, portraitUrl, landscapeUrl;
    float buttonCloseTimeout = 0;
    std::string bgColor = "#000000";
    int bgOpacity = 100;
    bool bgBlurred = false;
    LocalAttributes attributes;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalSplash {
    PluginEnum<SplashscreenType> type;
    double minTime = 0, maxTime = 0, exactTime = 0, timeout = 5;
    bool isForced = false;
    LocalAttributes attributes;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalDestination {
    PluginEnum<DestinationType> type{DestinationType::Link};
    std::string value, packageName; // the address
    static void Describe(Utilities::MemberTable& table);
};

struct LocalCampaign {
    std::string name;
    std::string spot; // empty: it never comes
    PluginEnum<CampaignType> type{CampaignType::Mixed};
    std::map<std::string, Utilities::Json> conditions; // "if": what the request must carry
    int perSession = 0;                                // showings; 0 sets no limit
    LocalScreen screen;
    Packed<std::vector<LocalProduct>> products;
    LocalSplash splashscreen;
    LocalDestination destination;
    PluginEnum<BannerPosition> position{BannerPosition::Bottom};
    std::string source; // file and place, for messages
    static void Describe(Utilities::MemberTable& table);

    // { "discount": 30 } wants exactly that, { "level_number": { "from": 3 } } that or more.
    bool Accepts(const Utilities::Json& parameters) const;
    // Whether the player has each free product once. Daily gifts, chests, passes and steps are counted by the game.
    bool GivesOnce() const;
    // A pass is another one in each round, and opens its paid track with another product.
    void TurnTo(const std::string& round);
};

struct LocalBadge {
    std::string tag, title, labelText, placeholder;
    LocalResource resource;
    bool hasTimer = false;
    int lastMinutesTimer = 0;
    LocalAttributes attributes;
    static void Describe(Utilities::MemberTable& table);
};

struct LocalOffer {
    std::string name, spot;
    double hours = 24;           // that it stands
    double startsAfterHours = 0; // counted from when it was first read
    int everyDays = 0;           // after which it begins again; 0: it comes once
    LocalBadge badgeCreative;
    std::string source;        // as above
    Utilities::DateTime start; // of the present round
    static void Describe(Utilities::MemberTable& table);

    Utilities::DateTime End() const { return start.AddHours(hours); }
};

} // namespace Corvanne::Orbisk

namespace Corvanne::Utilities {

template <class T>
struct JsonValue<Orbisk::Packed<T>> {
    static void Read(const Json& json, Orbisk::Packed<T>& packed, JsonReader& reader)
    {
        reader.Read(json, packed.value);
    }
    static Json Write(const Orbisk::Packed<T>& packed, JsonWriter& writer)
    {
        return JsonText(writer.Write(packed.value));
    }
};

template <class E>
struct JsonValue<Orbisk::PluginEnum<E>> {
    static void Read(const Json& json, Orbisk::PluginEnum<E>& member, JsonReader& reader)
    {
        NamedEnum<E>::Read(json, member.value, reader);
    }
    static Json Write(const Orbisk::PluginEnum<E>& member, JsonWriter&)
    {
        return {{"value", static_cast<int>(member.value)}};
    }
};

template <>
struct JsonValue<Orbisk::ProductType> : NamedEnum<Orbisk::ProductType> {};

} // namespace Corvanne::Utilities
