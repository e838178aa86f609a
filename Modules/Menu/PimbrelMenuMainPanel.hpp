#pragma once

#include "Core/App/Settings/SettingsPanel.hpp"
#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Modules/Menu/HomePanel.hpp"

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
