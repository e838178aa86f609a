// How a campaign is shown. Each kind is a record of its own; what a campaign leaves open is empty.
#pragma once

#include "Engine/Math/Vector.hpp"
#include "Utilities/BoxedValue.hpp"

#include <optional>
#include <string>

namespace Corvanne::Orbisk {

struct ICreative {
    virtual ~ICreative() = default;
    Utilities::BoxedMap Attributes; // free settings of the makers, such as "ignore_error_popup"
};

struct ICreativeWithId : ICreative {
    virtual std::string CreativeId() const { return {}; }
};

// What lies behind a creative.
struct CreativeBackground {
    Corvanne::Color Color;
    int Opacity = 100; // per cent
    bool IsBlurred = false;
};

// Shows nothing: the campaign sells, or plays its video, at once.
struct NoUiCreative final : ICreative {};

// A screen of the game's own.
struct CustomCreative final : ICreativeWithId {
    std::string ScreenId;
    std::string CreativeId() const override { return ScreenId; }
};

struct ImageCreative final : ICreative {
    std::string Portrait, Landscape; // addresses of the picture
    float ButtonCloseTimeout = 0;    // until the player may close it
    std::optional<CreativeBackground> Background;
    bool IsFullScreen() const { return Background && Background->Opacity >= 100; }
};

// A screen that is loaded whole.
struct BundleCreative final : ICreative {
    std::string Url;
    float ButtonCloseTimeout = 0;
    std::optional<CreativeBackground> Background;
};

// A small game that advertises another.
struct PlayableCreative final : ICreative {
    std::string Url;
    float ButtonCloseTimeout = 0;
    std::optional<CreativeBackground> Background;
};

struct SystemAlertCreative final : ICreative {
    std::string Title, Message, CloseButton, ActionButton;
};

struct NotificationAlertCreative final : ICreative {
    std::string Title, Message, CloseButton;
};

} // namespace Corvanne::Orbisk
