#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

class BackgroundMaskController;
class TutorialHand;

// Binds the tutorials of the boards, and what they show.
class TutorialInstallerRegularGame final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<TutorialHand> _hand;
    Handle<BackgroundMaskController> _backgroundMask;
};

} // namespace Corvanne::Pimbrel
