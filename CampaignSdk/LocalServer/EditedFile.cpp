#include "CampaignSdk/LocalServer/EditedFile.hpp"

#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::size_t Largest = 2 << 20; // reading more takes longer than a frame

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
        return true;
    } catch (const std::exception& problem) {
        // What can't even be read, such as a folder, fails again at every look.
        if (std::exchange(_problem, problem.what()) != problem.what())
            OrbiskLogger::Get().LogError(problem.what());
        return false;
    }
}

} // namespace Corvanne::Orbisk
