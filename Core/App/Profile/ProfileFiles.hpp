#pragma once

#include "Core/App/Profile/ProfileSection.hpp"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// Reads and writes the profile folder: one JSON file a section, whole at every moment. What can't be read is never
// thrown away: a copy stays beside it, and the log names it.
class ProfileFiles {
public:
    // New: there was no file. Damaged: what could be read is in the section, the rest has its initial values.
    enum class State { New, Loaded, Damaged };

    explicit ProfileFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    const std::filesystem::path& Folder() const { return _folder; }
    std::filesystem::path SectionPath(std::string_view name, bool temporary = false) const;

    State Load(ProfileSection& section) const;
    static std::string Text(const ProfileSection& section);
    // Throws when the text can't be written; the section's old file then still stands.
    void Write(const std::string& name, const std::string& text) const;

private:
    std::optional<Utilities::Json> FindContent(const std::string& name, bool& damaged) const;
    std::optional<Utilities::Json> ReadObject(const std::filesystem::path& path, std::string& problem) const;
    void KeepCopy(const std::string& name, std::string_view reason) const;

    std::filesystem::path _folder;
};

} // namespace Corvanne::Core
