#pragma once

#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

class PimbrelSessionConfig;

// The game's error popup. Without a connection another try has to wait a moment, and the button counts it down.
class PimbrelErrorPopup : public Core::ErrorPanel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void OnAction() override;

    Need<PimbrelSessionConfig> _sessionConfig{this};

private:
    Task<> ApplyRetryTimer();
    void SetupRetryButton(bool isActive);

    Handle<Label> _retryTimer, _retryButtonText; // one of them is on the button
    Need<Core::NetworkService> _networkService{this};
};

} // namespace Corvanne::Pimbrel
