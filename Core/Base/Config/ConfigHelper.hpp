#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

#include <filesystem>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// Fills configuration sections from their files and writes the ones that a developer changed on the device.
class ConfigHelper {
public:
    // A section's name without what a file name may not hold, and without spaces.
    static std::string FixName(std::string_view name);

    // False, without a word, when there is no such file or it is broken.
    static bool TryPopulateFromPersistentDataTo(ConfigSection& section);
    static bool TryPopulateFromPathTo(ConfigSection& section, const std::filesystem::path& path);
    // From the game's own files. A missing or broken file is logged, as is a name that no member has; what can't be
    // read keeps its default.
    static void PopulateFromCatalogTo(ConfigSection& section);
    static void SaveSectionToPersistentData(const ConfigSection& section);
    // Errors may leave the device, settings and keys must not: keeps the place of a mistake and drops what stands
    // there.
    static std::string WithoutContent(std::string message);
};

} // namespace Corvanne::Core
