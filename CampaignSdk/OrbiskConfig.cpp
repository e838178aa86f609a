/*
 * Places the SDK's own folder, named after its package, inside the application's data folder.
 */
#include "CampaignSdk/OrbiskConfig.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Orbisk {

std::filesystem::path PackageInfo::PersistentPath() { return Application::DataFolder() / FolderName; }

} // namespace Corvanne::Orbisk
