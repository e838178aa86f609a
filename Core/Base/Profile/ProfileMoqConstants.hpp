#pragma once

#include "Engine/Application.hpp"

#include <filesystem>

namespace Corvanne::Core {

// Where profile snapshots lie, and the sizes of the debug page that lists them.
struct ProfileMoqConstants {
    static constexpr auto MoqFolderName = "core_profiles_moq";
    static std::filesystem::path MoqDirectory() { return Application::DataFolder() / MoqFolderName; }

    static constexpr auto SearchFieldControl = "profile_moq_search_field";
    static constexpr int ButtonSize = 20;
    static constexpr int EntryButtonWidth = 300;
    static constexpr int ContainerOffsetSize = 4;
    static constexpr int ContainerSpacing = 5;
    static constexpr int SaveButtonWidth = 100;
    static constexpr int SearchLabelWidth = 100;
    static constexpr int MaxItemsCount = 5;
};

} // namespace Corvanne::Core
