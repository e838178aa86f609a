// How the plug-in describes a campaign's screen, and what stands before an advertisement.
#pragma once

#include "CampaignSdk/Types/Creatives.hpp"
#include "CampaignSdk/Types/SplashScreens.hpp"
#include "Utilities/EnumTable.hpp"

#include <memory>
#include <string>

namespace Corvanne::Orbisk {

enum class ScreenType {
    Custom = 0,
    Creative = 1,
    Image = 1,
    NoUI = 2,
    Bundle = 3,
    SystemAlert = 4,
    Playable = 5,
    NotificationAlert = 6
};

constexpr auto EnumTable(ScreenType)
{
    using enum ScreenType;
    return std::to_array<Utilities::EnumEntry<ScreenType>>({{Custom, "Custom"},
                                                            {Image, "Image"},
                                                            {Creative, "Creative"},
                                                            {NoUI, "NoUI"},
                                                            {Bundle, "Bundle"},
                                                            {SystemAlert, "SystemAlert"},
                                                            {Playable, "Playable"},
                                                            {NotificationAlert, "NotificationAlert"}});
}

enum class SplashscreenType { No, Popup, LoaderSplash };

constexpr auto EnumTable(SplashscreenType)
{
    using enum SplashscreenType;
    return std::to_array<Utilities::EnumEntry<SplashscreenType>>(
        {{No, "No"}, {Popup, "Popup"}, {LoaderSplash, "LoaderSplash"}});
}

struct CampaignScreen {
    ScreenType Type = ScreenType::Custom;
    std::string ScreenId; // of a screen of the game's own
    Utilities::BoxedMap Attributes;
    std::string PortraitUrl, LandscapeUrl; // of the picture; a bundle's address is the first
    float ButtonCloseTimeout = 0;
    Corvanne::Color Color;
    float Opacity = 0; // of the background, per cent
    bool BlurBackground = false;

    bool IsFullScreen() const { return Opacity >= 100; }
    // Null for a kind that the game can't show.
    std::shared_ptr<const ICreative> ToCreative() const;
    std::string ToText() const;

private:
    CreativeBackground Background() const;
};

struct InterScreen {
    SplashscreenType Type = SplashscreenType::No;
    double MinTime = 0, MaxTime = 0, ExactTime = 0, Timeout = 0; // seconds
    bool IsForced = false;
    Utilities::BoxedMap Attributes;

    // Null for an unknown kind.
    std::shared_ptr<const ISplashScreen> ToSplashScreen() const;
};

} // namespace Corvanne::Orbisk
