#include "CampaignSdk/LocalServer/EditedFile.hpp"

#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::size_t Largest = 2 << 20; // reading more takes longer than a frame

// Where a name stands twice in one object. A parser takes the last one, and its writer looks for the first.
std::vector<std::string> FindRepeatedNames(const std::string& text)
{
    struct Level {
        bool isList = false;
        int entry = -1;
        std::set<std::string> names;
        std::string name;
    };
    std::vector<Level> levels;
    std::vector<std::string> found;
    auto place = [&] {
        std::string path;
        for (auto& level : levels)
            path += level.isList ? "[" + std::to_string(level.entry) + "]" : (path.empty() ? "" : ".") + level.name;
        return path;
    };
    auto visit = [&](int, Json::parse_event_t event, const Json& parsed) {
        using enum Json::parse_event_t;
        if (event == object_end || event == array_end) {
            levels.pop_back();
        } else if (event == key) {
            levels.back().name = parsed;
            if (!levels.back().names.insert(levels.back().name).second)
                found.push_back(place());
        } else {
            if (!levels.empty() && levels.back().isList)
                ++levels.back().entry;
            if (event != value)
                levels.push_back({.isList = event == array_start});
        }
        return true;
    };
    static_cast<void>(Json::parse(text, visit));
    return found;
}

} // namespace

bool EditedFile::Refresh()
{
    try {
        auto text = SafeFile::Read(_path, Largest).value_or("{}");
        _problem.clear();
        if (text == std::exchange(_text, text))
            return false;
        auto content = ParseJson(text, Name());
        if (!content.is_object())
            throw JsonError(Name() + ": expected an object");
        _content = std::move(content);
        auto told = std::exchange(_repeated, FindRepeatedNames(text));
        for (auto& place : _repeated)
            if (std::ranges::find(told, place) == told.end())
                OrbiskLogger::Get().LogError(Name() + ": " + place +
                                             ": it stands there twice, and the last one counts");
        return true;
    } catch (const std::exception& problem) {
        // What can't even be read, such as a folder, fails again at every look.
        if (std::exchange(_problem, problem.what()) != problem.what())
            OrbiskLogger::Get().LogError(problem.what());
        return false;
    }
}

} // namespace Corvanne::Orbisk
