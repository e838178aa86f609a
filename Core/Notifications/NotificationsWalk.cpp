// Written walks can look at the reminders that are planned: "expect-planned COUNT BEGINNING" counts those whose data
// begins so.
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
    auto count = std::ranges::count_if(
        plan, [&](auto& reminder) { return reminder["data"].template get<std::string>().starts_with(words.at(2)); });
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
