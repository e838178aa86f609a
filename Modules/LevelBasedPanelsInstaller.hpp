#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Flows/Task.hpp"

namespace Corvanne::Pimbrel {

// Binds the common offers and notices by the ids under which campaigns ask for them. They come late: where they lie is
// known only when the settings have been read.
class LevelBasedPanelsInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Task<> BindWhenLoaded(std::shared_ptr<Container> container);
};

} // namespace Corvanne::Pimbrel
