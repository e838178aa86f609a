// Written walks can look at the reminders that are planned: "expect-planned COUNT BEGINNING [TIME]" counts those whose
// data begins so, and only at that time of the day, such as 12:39.
#include "Engine/Application.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

Task<> ExpectPlanned(Walkthrough::Words words)
{
    auto file = Utilities::SafeFile::Read(Application::DataFolder() / "Logs/Notifications.json");
    auto plan = Utilities::ParseJson(file.value_or("[]"), "Notifications.json");
    auto time = words.size() > 3 ? "T" + words[3] : std::string();
    auto count = std::ranges::count_if(plan, [&](auto& reminder) {
        return reminder["data"].template get<std::string>().starts_with(words.at(2)) &&
               reminder["at"].template get<std::string>().contains(time);
    });
    if (count != std::stoi(words.at(1)))
        throw std::runtime_error(fmt::format("there are {}", count));
    co_return;
}

[[maybe_unused]] const bool registered = [] {
    Walkthrough::AddCommand("expect-planned", ExpectPlanned);
    return true;
}();

} // namespace

} // namespace Corvanne::Core
