/*
 * Answers the game's questions about the device with files, folders and preferences of a desktop.
 * Sizes are cut to what an int holds, and an unknown size has a fixed answer: 0 for memory, the
 * largest int for the disk.
 */
#include "Core/Base/Device/DesktopNativeWrapper.hpp"

#include "Engine/Application.hpp"
#include "Engine/Log.hpp"
#include "Engine/Preferences.hpp"

#include <fstream>
#include <limits>

namespace Corvanne::Core {

namespace {

int Saturate(std::uintmax_t value)
{
    // Compared while still wide: 8 GiB in bytes becomes 2147483647 instead of wrapping round.
    return static_cast<int>(std::min<std::uintmax_t>(value, std::numeric_limits<int>::max()));
}

} // namespace

void DesktopNativeWrapper::ShowGdpr(NativeGdprDialog)
{
    throw std::logic_error("A desktop has no dialog of its own for the question about terms and privacy");
}

void DesktopNativeWrapper::OpenMemorySettings()
{
    Application::OpenAddress("file://" + std::filesystem::absolute(Application::DataFolder()).string());
}

std::string DesktopNativeWrapper::GetUserPreferenceString(std::string_view key, std::string_view fallback) const
{
    return Preferences::GetText(key, fallback);
}

int DesktopNativeWrapper::GetFreeRam() const
{
    std::ifstream file("/proc/meminfo");
    std::string name, unit;
    // Takes a name and a number from each line, and getline drops the unit. Where the file can't
    // be opened the loop never runs.
    for (std::uintmax_t kilobytes = 0; file >> name >> kilobytes; std::getline(file, unit))
        if (name == "MemAvailable:")
            return Saturate(kilobytes * 1024);
    return 0;
}

int DesktopNativeWrapper::GetFreeMemorySpace() const
{
    // Before the first save the folder itself may not be there.
    auto folder = std::filesystem::absolute(Application::DataFolder());
    std::error_code failure;
    // Climbs to the nearest folder that exists, since space() fails for a missing one; the root
    // ends the climb.
    while (!std::filesystem::exists(folder, failure) && folder.has_relative_path())
        folder = folder.parent_path();
    auto space = std::filesystem::space(folder, failure);
    if (!failure)
        return Saturate(space.available / (1024 * 1024));
    // A full disk keeps the game from saving, an unknown one must not.
    Log::Warning("The free space of " + folder.string() + " is unknown: " + failure.message());
    return std::numeric_limits<int>::max();
}

void DesktopNativeWrapper::Quit() { Application::Quit(); }

} // namespace Corvanne::Core
