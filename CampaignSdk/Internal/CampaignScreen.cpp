/*
 * Turns the plug-in's flat descriptions of screens into the typed creatives and splash screens
 * that the game receives. Each conversion switches on the kind, builds the matching object through
 * Make, which hands over the attributes, and copies just the fields that this kind uses. A kind
 * without a class of its own comes out as null, so callers must expect that.
 */
#include "CampaignSdk/Internal/CampaignScreen.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

namespace {

template <class T>
std::shared_ptr<T> Make(const Utilities::BoxedMap& attributes)
{
    auto made = std::make_shared<T>();
    made->Attributes = attributes;
    return made;
}

} // namespace

// The fraction of Opacity is cut off, not rounded: 62.9 becomes 62.
CreativeBackground CampaignScreen::Background() const { return {Color, static_cast<int>(Opacity), BlurBackground}; }

std::shared_ptr<const ICreative> CampaignScreen::ToCreative() const
{
    switch (Type) {
    case ScreenType::Custom: {
        auto creative = Make<CustomCreative>(Attributes);
        creative->ScreenId = ScreenId;
        return creative;
    }
    // Creative has the same value as Image, so it lands here too.
    case ScreenType::Image: {
        auto creative = Make<ImageCreative>(Attributes);
        creative->Portrait = PortraitUrl;
        creative->Landscape = LandscapeUrl;
        creative->ButtonCloseTimeout = ButtonCloseTimeout;
        creative->Background = Background();
        return creative;
    }
    case ScreenType::NoUI:
        return Make<NoUiCreative>(Attributes);
    case ScreenType::Bundle: {
        auto creative = Make<BundleCreative>(Attributes);
        creative->Url = PortraitUrl;
        creative->ButtonCloseTimeout = ButtonCloseTimeout;
        creative->Background = Background();
        return creative;
    }
    // SystemAlert, Playable and NotificationAlert end here, as does a number outside the
    // enumeration.
    default:
        return nullptr;
    }
}

std::string CampaignScreen::ToText() const
{
    return fmt::format("Type={}; ScreenId={}; Opacity={}; BlurBackground={}", Utilities::EnumName(Type), ScreenId,
                       Opacity, BlurBackground);
}

std::shared_ptr<const ISplashScreen> InterScreen::ToSplashScreen() const
{
    switch (Type) {
    case SplashscreenType::No: {
        auto splash = Make<NoSplash>(Attributes);
        splash->Timeout = Timeout;
        return splash;
    }
    case SplashscreenType::Popup: {
        auto splash = Make<PopupSplash>(Attributes);
        splash->Time = ExactTime;
        splash->Timeout = Timeout;
        splash->MaxTime = MaxTime;
        splash->IsForced = IsForced;
        return splash;
    }
    case SplashscreenType::LoaderSplash: {
        auto splash = Make<LoaderSplash>(Attributes);
        splash->MinTime = MinTime;
        splash->MaxTime = MaxTime;
        return splash;
    }
    }
    // The three cases cover the enumeration, so just a number outside it gets here.
    return nullptr;
}

} // namespace Corvanne::Orbisk
