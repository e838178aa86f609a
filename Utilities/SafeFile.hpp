#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Utilities {

// Files that are whole at every moment: whoever reads one finds the old content or the new one, even if the program or
// the machine stops half-way through a write.
class SafeFile {
public:
    // Writes into the temporary file, flushes it to the disk and renames it to the path. Missing folders are made.
    // Throws std::system_error that names the file; the old content then still stands.
    static void Write(const std::filesystem::path& path, std::string_view content,
                      const std::filesystem::path& temporary);
    static void Write(const std::filesystem::path& path, std::string_view content);
    // Waits until the names in a folder are on the disk, so that what is done next can't get there before them.
    static void FlushFolder(const std::filesystem::path& folder);

    // Files that belong together. Each is written beside its old one, and only when all of them have found room do they
    // take the old ones' places.
    class Set;

    // The whole content, or none when there is no such file. Throws std::system_error when it can't be read, or has no
    // end that anybody would wait for: only ordinary files up to a size are read.
    static std::optional<std::string> Read(const std::filesystem::path& path, std::size_t largest = 64 << 20);
};

class SafeFile::Set {
public:
    Set() = default;
    Set(const Set&) = delete;
    ~Set(); // forgets what has not taken its place

    // Both throw as Write() does.
    void Add(const std::filesystem::path& path, std::string_view content);
    void Replace();

private:
    std::vector<std::filesystem::path> _paths;
};

} // namespace Corvanne::Utilities
