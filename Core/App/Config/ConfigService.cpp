/*
 * Fills the injected sections in two passes, values first and notifications second, and lets debug
 * windows save or delete the device's copies.
 */
#include "Core/App/Config/ConfigService.hpp"

#include "Core/App/Config/ConfigHelper.hpp"
#include "Core/App/Modules/ILoadingView.hpp"
#include "Core/Info/BuildInfo.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

std::filesystem::path ConfigService::PathInPersistentData()
{
    return Application::DataFolder() / PathInStreamingAssets / BuildInfo::Version();
}

Task<> ConfigService::InitializeAsync(std::stop_token)
{
    bool mayUseSavedFiles = BuildInfo::Type() == BuildType::Development;
    // Other build types don't even try the saved file; where the attempt fails, the catalog fills
    // the section.
    for (auto section : _configs)
        if (!mayUseSavedFiles || !ConfigHelper::TryPopulateFromPersistentDataTo(*section))
            ConfigHelper::PopulateFromCatalogTo(*section);
    // A loop of its own, so that every section has its values before the first one is notified.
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
    std::error_code failure;
    // With the error code nothing is thrown, and a folder that doesn't exist is no failure.
    std::filesystem::remove_all(PathInPersistentData(), failure);
    if (failure)
        LogError("Can't delete " + PathInPersistentData().string() + ": " + failure.message());
}

} // namespace Corvanne::Core
