#pragma once

#include "Engine/Render/Sprite.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Utilities/MemberTable.hpp"

#include <memory>
#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// How a board looks in one mode: the paths of its templates and pictures.
struct BoardSourceData {
    Gameplay::ModesType Type = Gameplay::ModesType::Common;
    std::string BoxTemplate;
    std::string BagTemplate;
    std::string PackageTemplate;
    Sprite Background;
    Sprite Cloche; // over hidden tiles

    static void Describe(Utilities::MemberTable& table);
};

// The looks of all modes: Assets/Configs/BoardSetup.json.
class BoardSetupConfig {
public:
    std::vector<BoardSourceData> Configs;

    const BoardSourceData& GetBoardData(Gameplay::ModesType type) const;

    static std::shared_ptr<const BoardSetupConfig> LoadAsset(std::string_view path);
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel
