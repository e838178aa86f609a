#pragma once

#include "Core/Base/Device/IDiskSpaceAlert.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

class StringTableLocalizer;
class AnalyticsService;
class CommonConfig;
class DiskSpaceService;
class NativeService;
class NotificationService;
class OneSignalService;
class ProfileService;

// Holds up the game while the device is nearly full: the player is sent to free storage, again and again until there is
// enough.
class DiskSpaceAlertService final : public Service, public IDiskSpaceAlert {
public:
    static constexpr char Title[] = "popup.not.enough.space.title";
    static constexpr char DescriptionAndroid[] = "popup.not.enough.space.text.android";
    static constexpr char ActionButtonAndroid[] = "popup.not.enough.space.button";
    static constexpr char MegaBitesName[] = "Mb";
    static constexpr char NotSavedTitle[] = "popup.not.saved.title";
    static constexpr char NotSavedDescription[] = "popup.not.saved.text";

    bool InProgress = false; // from the first alert until there is enough

    Task<> ShowMemoryAlertIfNeed(bool fromRetry = false) override;
    Task<> TellIfNothingIsSaved() override;

    std::string LogTag() const override { return "MemoryService"; }

protected:
    Task<> InitializeAsync(std::stop_token) override { return ShowMemoryAlertIfNeed(); }

private:
    bool IsEnough() const;
    // Ends when the player has come back, from the settings or from elsewhere.
    Task<> ShowAlert();
    Task<> HideAlert();
    ErrorModel Model() const;

    bool _hasToldOfSaving = false;
    Ready<AnalyticsService> _analytics{this};
    Need<CommonConfig> _config{this};
    Ready<NativeService> _native{this};
    Ready<DiskSpaceService> _diskSpace{this};
    Need<ILocalizer> _localizer{this};
    Need<ProfileService> _profile{this};
    Need<IPanel<ErrorPanel>, PanelIds::Error> _errorPanel{this};
    After<NotificationService, OneSignalService, StringTableLocalizer> _after{this};
};

} // namespace Corvanne::Core
