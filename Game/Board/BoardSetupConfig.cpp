/*
 * Reads the looks of the boards from JSON and finds the one for a mode. The names in the Describe
 * tables are the keys of the file, so renaming one means changing the asset too.
 */
#include "Game/Board/BoardSetupConfig.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"

#include <stdexcept>

namespace Corvanne::Pimbrel {

void BoardSourceData::Describe(Utilities::MemberTable& table)
{
    table.Member("Type", &BoardSourceData::Type);
    table.Member("BoxTemplate", &BoardSourceData::BoxTemplate);
    table.Member("BagTemplate", &BoardSourceData::BagTemplate);
    table.Member("PackageTemplate", &BoardSourceData::PackageTemplate);
    table.Member("Background", &BoardSourceData::Background);
    table.Member("Cloche", &BoardSourceData::Cloche);
}

void BoardSetupConfig::Describe(Utilities::MemberTable& table) { table.Member("Configs", &BoardSetupConfig::Configs); }

const BoardSourceData& BoardSetupConfig::GetBoardData(Gameplay::ModesType type) const
{
    // The first entry of a mode wins; a second one for the same mode is not reached. A mode
    // without an entry throws, there is no fallback look.
    for (auto& config : Configs)
        if (config.Type == type)
            return config;
    throw std::runtime_error("Not found config by " + Utilities::EnumText(type));
}

std::shared_ptr<const BoardSetupConfig> BoardSetupConfig::LoadAsset(std::string_view path)
{
    auto config = std::make_shared<BoardSetupConfig>();
    Utilities::JsonReader reader{std::string(path)};
    // A key that no table knows is reported as a warning here.
    reader.onUnknownKey = [](const std::string& message) { Log::Warning(message); };
    reader.Read(Assets::Json(path), *config);
    return config;
}

} // namespace Corvanne::Pimbrel
