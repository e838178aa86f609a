#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"

#include <exception>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// Reads and writes the profile folder: one JSON file a section, whole at every moment. What can't be read is never
// thrown away: a copy stays beside it, and the log names it.
//
// Sections that are written together are found together: their texts first go into one file, the journal, and from
// there to the sections' own files. A program that ends in between has either no journal, and all the old texts still
// stand, or a whole one, and the next start finishes what is in it.
class ProfileFiles {
public:
    // New: there was no file. Damaged: some values could not be read and are as they were before the loading.
    // Unreadable: that is true of all of them.
    enum class State { New, Loaded, Damaged, Unreadable };
    // A section as it was at one moment. What remains until it is a text no longer needs the section.
    struct Content {
        Utilities::Json json;
        std::map<const Utilities::MemberInfo*, std::shared_ptr<const void>> copies; // of members that json still lacks
    };
    using Contents = std::map<std::string, Content>;  // by the section's name
    using Texts = std::map<std::string, std::string>; // the same
    struct Failures : std::map<std::string, std::exception_ptr> {
        bool AreInJournal = false; // so nothing is lost
    };

    explicit ProfileFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    const std::filesystem::path& Folder() const { return _folder; }
    std::filesystem::path SectionPath(std::string_view name, bool temporary = false) const;

    State Load(ProfileSection& section) const;
    static Content ContentOf(const ProfileSection& section);
    static Texts ToTexts(Contents contents);
    static std::string Text(const ProfileSection& section) { return ToText(ContentOf(section)); }
    // Answers with the sections whose files could not be written. What the journal still holds of them is read at the
    // next start and written with the next texts. Without texts it only finishes what an earlier program left.
    Failures Write(const Texts& texts) const;

private:
    static constexpr std::string_view Journal = "Unfinished";

    static std::string ToText(Content content);
    Texts ReadJournal() const;
    void WriteJournal(const Texts& texts) const;
    bool Holds(std::string_view name, std::string_view text) const;
    void RemoveJournal() const;
    std::optional<Utilities::Json> FindContent(const std::string& name, bool& damaged) const;
    std::optional<Utilities::Json> ReadObject(const std::filesystem::path& path, std::string& problem) const;
    void KeepCopy(const std::string& name, std::string_view reason) const;

    std::filesystem::path _folder;
};

} // namespace Corvanne::Core
