#pragma once

#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/Settings/SettingsPanel.hpp"
#include "Core/UI/Tabbar/TabBarPanel.hpp"
#include "Template/Scripts/Modules/Menu/HomePanel.hpp"

namespace Corvanne::Pimbrel {

// The game's own home screen: it names the order on its button and leads to the settings.
class PimbrelMenuMainPanel final : public HomePanel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Task<> ShowSettings();

    Handle<Button> _settingsButton;
    Handle<Label> _playTMP;
    std::string _playKey = "pimbrel.main.screen.order";
    Need<Core::IPanel<Core::SettingsPanel>> _settingsPanel{this};
    Need<Core::IPanel<Core::TabBarPanel>> _tabBarPanel{this};
    bool _isInSettings = false;
};

} // namespace Corvanne::Pimbrel
