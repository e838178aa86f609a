/*
 * Fills each section once at the start, from the copy saved on the device or else from the game's
 * own files, and tells the sections when all are done. Saving writes every section, changed or
 * not; deleting touches only files, so the values in memory stay until the next start.
 */
#include "Core/Base/Config/ConfigService.hpp"

#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

std::filesystem::path ConfigService::PathInPersistentData()
{
    return Application::DataFolder() / PathInStreamingAssets / BuildInfo::Version();
}

bool ConfigService::Fills(const std::type_info& type) const
{
    return std::ranges::any_of(_configs, [&](auto section) { return FindPart(*section, type) != nullptr; });
}

Task<> ConfigService::InitializeAsync(std::stop_token)
{
    bool mayUseSavedFiles = BuildInfo::Type() == BuildType::Development;
    int saved = 0;
    for (auto section : _configs) {
        // Outside development builds the saved file is not even tried, since && stops at the flag.
        if (mayUseSavedFiles && ConfigHelper::TryPopulateFromPersistentDataTo(*section))
            ++saved;
        else
            ConfigHelper::PopulateFromCatalogTo(*section);
    }
    if (saved > 0)
        Corvanne::Log::Info(fmt::format("{} sections of settings come from {} in place of Assets/Configs, because they "
                                        "were changed in the debug menu",
                                        saved, PathInPersistentData().string()));
    // A loop of its own: a section may read the others here, because all have been filled by now.
    for (auto section : _configs)
        section->OnConfigLoaded();
    return FinishedTask();
}

void ConfigService::SaveCurrentConfigOnDevice() const
{
    for (auto section : _configs)
        ConfigHelper::SaveSectionToPersistentData(*section);
}

void ConfigService::DeleteConfigsFromPersistentData() const
{
    // With an error code remove_all doesn't throw, and a folder that was never made is no failure.
    std::error_code failure;
    std::filesystem::remove_all(PathInPersistentData(), failure);
    if (failure)
        LogError("Can't delete " + PathInPersistentData().string() + ": " + failure.message());
}

} // namespace Corvanne::Core
