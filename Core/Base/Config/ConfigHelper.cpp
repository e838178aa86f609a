/*
 * Moves config sections between memory and JSON files. A section's name gives its file name, which
 * is the same for the saved copy and the one that comes with the game. The TryPopulate functions
 * report by their result whether the saved copy could be used, so that the caller can turn to
 * PopulateFromCatalogTo, which logs its problems instead. SaveSectionToPersistentData writes the
 * file that TryPopulateFromPersistentDataTo reads.
 */
#include "Core/Base/Config/ConfigHelper.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {
using namespace Utilities;

namespace {

// Shared by readers and writer, so that both treat nulls by the same rule.
constexpr JsonRules Rules{.leaveOutNulls = true};

std::string FileName(const ConfigSection& section) { return ConfigHelper::FixName(section.Name()) + ".json"; }

std::filesystem::path SavedFile(const ConfigSection& section)
{
    return ConfigService::PathInPersistentData() / FileName(section);
}

} // namespace

// Keeps file content out of the log: "bad number, found 12" becomes "bad number". A message
// without that marker stays whole.
std::string ConfigHelper::WithoutContent(std::string message) { return message.substr(0, message.find(", found ")); }

std::string ConfigHelper::FixName(std::string_view name)
{
    std::string fixed(name);
    // "Battle Pass/1" becomes "BattlePass1". Names that differ only in these characters share one
    // file.
    std::erase_if(fixed, [](char letter) { return letter == '\0' || letter == '/' || letter == ' '; });
    return fixed;
}

bool ConfigHelper::TryPopulateFromPersistentDataTo(ConfigSection& section)
{
    return TryPopulateFromPathTo(section, SavedFile(section));
}

bool ConfigHelper::TryPopulateFromPathTo(ConfigSection& section, const std::filesystem::path& path)
{
    try {
        auto text = SafeFile::Read(path);
        // A missing file and a broken one look alike to the caller, and neither is logged here.
        if (!text)
            return false;
        JsonReader reader(path.filename(), Rules);
        ReadMembers(section.Members(), ParseJson(*text, reader.Place()), &section, reader);
        return true;
    } catch (const std::exception&) {
        return false; // the game's own file follows
    }
}

void ConfigHelper::PopulateFromCatalogTo(ConfigSection& section)
{
    auto file = FileName(section);
    std::string text;
    try {
        text = Assets::Text(std::string(ConfigService::PathInStreamingAssets) + "/" + file);
    } catch (const std::exception&) {
        return Log::Warning("Can't load " + file + ": - failed to load from addressables");
    }
    // Serves both the reader's error callback and the catch below, so either way the message is
    // shortened first.
    auto report = [&](const std::string& message) {
        Log::Error("Can't load config " + file + ": wrong json\n" + WithoutContent(message));
    };
    try {
        JsonReader reader(file, Rules);
        reader.onError = report;
        reader.onUnknownKey = [](const std::string& message) {
            Log::Warning(std::string(ConfigService::PathInStreamingAssets) + "/" + message);
        };
        ReadMembers(section.Members(), ParseJson(text, file), &section, reader);
    } catch (const std::exception& error) {
        report(error.what());
    }
}

void ConfigHelper::SaveSectionToPersistentData(const ConfigSection& section)
{
    // Built outside the try block because the error message needs it too.
    auto path = SavedFile(section);
    try {
        JsonWriter writer(Rules);
        SafeFile::Write(path, JsonText(WriteMembers(section.Members(), &section, writer), true));
    } catch (const std::exception& error) {
        Log::Error("Can't save config " + section.Name() + " to " + path.string() + ": " + error.what());
    }
}

} // namespace Corvanne::Core
