#pragma once

#include "Core/Outside/Notifications/GameNotification.hpp"

#include <filesystem>
#include <vector>

namespace Corvanne::Core {

// Keeps planned notifications in a file, from one run to the next. Intents aren't kept.
class DefaultSerializer final {
public:
    explicit DefaultSerializer(std::filesystem::path file) : _file(std::move(file)) {}

    // Throws std::system_error if the file can't be written.
    void Serialize(const std::vector<GameNotification>& notifications) const;
    // None if nothing was ever saved. Throws for a damaged file.
    std::optional<std::vector<GameNotification>> Deserialize() const;

private:
    std::filesystem::path _file;
};

} // namespace Corvanne::Core
