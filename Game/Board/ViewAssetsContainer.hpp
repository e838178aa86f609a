#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Object.hpp"
#include "Game/Board/BoardSetupConfig.hpp"

namespace Corvanne::Pimbrel {

// Tells which box, bag, package, background and cover belong to a mode. Templates are given by their paths.
class ViewAssetsContainer final : public Object {
public:
    const std::string& GetBoxView(Gameplay::ModesType type) const { return Setup(type).BoxTemplate; }
    const std::string& GetBagView(Gameplay::ModesType type) const { return Setup(type).BagTemplate; }
    const std::string& GetPackageView(Gameplay::ModesType type) const { return Setup(type).PackageTemplate; }
    const Sprite& GetBackgroundView(Gameplay::ModesType type) const { return Setup(type).Background; }
    const Sprite& GetClocheView(Gameplay::ModesType type) const { return Setup(type).Cloche; }

private:
    const BoardSourceData& Setup(Gameplay::ModesType type) const { return _config.Result().GetBoardData(type); }

    AssetHandle<BoardSetupConfig> _config = AssetHandle<BoardSetupConfig>::Load("Configs/BoardSetup.json");
};

} // namespace Corvanne::Pimbrel
