#include "Core/Base/Profile/ProfileFiles.hpp"

#include "Core/Base/Profile/IQuickCopy.hpp"
#include "Engine/Log.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using namespace Utilities;

namespace {

constexpr int MostCopies = 20; // of one section, so that a broken disk can't fill itself with them

Json ToJson(const MemberInfo& member, const void* value)
{
    JsonWriter writer({.propertiesAsObjects = true});
    return member.type->write(value, writer);
}

} // namespace

std::filesystem::path ProfileFiles::SectionPath(std::string_view name, bool temporary) const
{
    return _folder / fmt::format("{}{}.json", temporary ? "temp_" : "", name);
}

ProfileFiles::State ProfileFiles::Load(ProfileSection& section) const
{
    auto name = section.Name();
    bool damaged = false;
    auto content = FindContent(name, damaged);
    if (!content)
        return damaged ? State::Unreadable : State::New;

    auto problem = [&](const std::string& message) {
        Log::Error(message);
        damaged = true;
    };
    JsonReader reader(SectionPath(name).filename(), {.fillInPlace = true, .skipNulls = false});
    reader.onError = problem; // the other members are still worth having
    ReadMembers(section.Members(), *content, dynamic_cast<void*>(&section), reader);
    auto version = Version::Parse(section.Version.empty() ? "0.0" : section.Version);
    if (!version) {
        problem(fmt::format("{}: \"{}\" is not a version", SectionPath(name).filename().string(), section.Version));
        section.Version.clear(); // as old as can be: no migration is left out
    }
    if (damaged) {
        KeepCopy(name, "damaged");
        return State::Damaged;
    }
    // This build drops what it doesn't know at its next write.
    if (*version > Version(ProfileSection::GetBuildVersion()))
        KeepCopy(name, "newer");
    return State::Loaded;
}

std::optional<Json> ProfileFiles::FindContent(const std::string& name, bool& damaged) const
{
    if (auto unfinished = ReadJournal(); unfinished.contains(name))
        return Json::parse(unfinished[name]);
    auto path = SectionPath(name), temporary = SectionPath(name, true);
    std::string problem, temporaryProblem;
    if (auto content = ReadObject(path, problem))
        return content;
    if (!problem.empty()) {
        Log::Error(problem);
        KeepCopy(name, "damaged");
    }
    // A write that was stopped just before its last step, with nothing better left.
    if (auto content = ReadObject(temporary, temporaryProblem)) {
        Log::Warning(fmt::format("{} is taken from {}", path.string(), temporary.filename().string()));
        std::error_code error;
        std::filesystem::rename(temporary, path, error);
        if (error)
            Log::Error(fmt::format("Can't rename {}: {}", temporary.string(), error.message()));
        return content;
    }
    damaged = !problem.empty();
    return std::nullopt;
}

// None when the file is missing or, with a problem told, can't be read.
std::optional<Json> ProfileFiles::ReadObject(const std::filesystem::path& path, std::string& problem) const
{
    try {
        auto text = SafeFile::Read(path);
        if (!text)
            return std::nullopt;
        auto json = ParseJson(*text, path.string());
        if (json.is_object())
            return json;
        problem = path.string() + ": expected an object";
    } catch (const std::exception& error) {
        problem = error.what();
    }
    return std::nullopt;
}

void ProfileFiles::KeepCopy(const std::string& name, std::string_view reason) const
{
    auto path = SectionPath(name);
    std::error_code ignored;
    bool isFolder = std::filesystem::is_directory(path, ignored);
    for (int i = 1; i <= MostCopies; ++i) {
        auto copy = path;
        copy += i == 1 ? fmt::format(".{}", reason) : fmt::format(".{}{}", reason, i);
        std::error_code error;
        if (std::filesystem::equivalent(path, copy, error))
            return; // kept at an earlier start
        if (std::filesystem::exists(copy, error))
            continue;
        // A second name for the same file costs no space; the next write only replaces the first name.
        std::filesystem::create_hard_link(path, copy, error);
        if (error)
            std::filesystem::copy_file(path, copy, error);
        // What may not be read, or is a folder, can still be moved out of the next write's way.
        if (error == std::errc::permission_denied || isFolder)
            std::filesystem::rename(path, copy, error);
        if (error)
            Log::Error(fmt::format("Can't keep a copy of {}: {}", path.string(), error.message()));
        else
            Log::Warning(fmt::format("The {} file {} is kept as {}", reason, path.string(), copy.filename().string()));
        return;
    }
    Log::Error(fmt::format("There are too many copies of {} already", path.string()));
}

ProfileFiles::Content ProfileFiles::ContentOf(const ProfileSection& section)
{
    Content content{Json::object(), {}};
    auto object = dynamic_cast<const void*>(&section);
    auto quick = dynamic_cast<const IQuickCopy*>(&section);
    for (auto& member : section.Members().Members()) {
        if (!member.saved)
            continue;
        auto& json = content.json[member.name];
        if (auto copy = quick ? quick->CopyOf(member) : nullptr)
            content.copies[&member] = copy;
        else
            json = ToJson(member, member.In(object));
    }
    return content;
}

std::string ProfileFiles::ToText(Content content)
{
    for (auto& [member, copy] : content.copies)
        content.json[member->name] = ToJson(*member, copy.get());
    return JsonText(content.json);
}

ProfileFiles::Texts ProfileFiles::ToTexts(Contents contents)
{
    Texts texts;
    for (auto& [name, content] : contents)
        texts[name] = ToText(std::move(content));
    return texts;
}

ProfileFiles::Texts ProfileFiles::ReadJournal() const
{
    Texts texts;
    std::string problem;
    auto journal = ReadObject(SectionPath(Journal), problem);
    if (!problem.empty()) {
        Log::Error(problem);
        KeepCopy(std::string(Journal), "damaged");
        RemoveJournal();
    }
    if (journal)
        for (auto& [name, content] : journal->items())
            if (content.is_object())
                texts[name] = JsonText(content);
    return texts;
}

void ProfileFiles::WriteJournal(const Texts& texts) const
{
    std::string journal;
    for (auto& [name, text] : texts)
        journal += fmt::format("{}{}:{}", journal.empty() ? "{" : ",\n", JsonText(name), text);
    SafeFile::Write(SectionPath(Journal), journal + "}", SectionPath(Journal, true));
    SafeFile::FlushFolder(_folder);
}

void ProfileFiles::RemoveJournal() const
{
    try {
        SafeFile::FlushFolder(_folder); // the sections' new files come first
        std::filesystem::remove(SectionPath(Journal));
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Can't remove {}: {}", SectionPath(Journal).string(), error.what()));
    }
}

bool ProfileFiles::Holds(std::string_view name, std::string_view text) const
{
    try {
        return SafeFile::Read(SectionPath(name)) == text;
    } catch (const std::exception&) {
        return false; // writing it tells what is wrong
    }
}

ProfileFiles::Failures ProfileFiles::Write(const Texts& texts) const
{
    Failures failures;
    auto unfinished = ReadJournal();
    bool hasJournal = !unfinished.empty();
    auto all = texts;
    all.merge(unfinished); // of sections that are in both, the new text stays
    // Most sections have not changed when all are to be saved, and each file costs a wait for the disk.
    if (!hasJournal && all.size() > 1)
        std::erase_if(all, [this](auto& entry) { return Holds(entry.first, entry.second); });
    try {
        if (!texts.empty() && (hasJournal || all.size() > 1)) {
            WriteJournal(all);
            hasJournal = true;
        }
    } catch (...) {
        for (auto& [name, text] : texts)
            failures[name] = std::current_exception();
        return failures;
    }
    for (auto& [name, text] : all)
        try {
            SafeFile::Write(SectionPath(name), text, SectionPath(name, true));
        } catch (...) {
            failures[name] = std::current_exception();
        }
    failures.AreInJournal = hasJournal;
    if (hasJournal && failures.empty())
        RemoveJournal();
    return failures;
}

} // namespace Corvanne::Core
