#pragma once

#include <filesystem>

namespace Corvanne::Utilities {

// A saved file that can't be read, or a folder in its place. It is never thrown away.
class BrokenFile {
public:
    // Renames it, so that it is out of the next write's way and whoever wants to can mend it. Answers with its new
    // path, and throws std::system_error where it has to stay.
    static std::filesystem::path SetAside(const std::filesystem::path& path);
};

} // namespace Corvanne::Utilities
