/*
 * Checks how objects are written into the numbered places of a log message, and that a build with
 * these logs disabled writes no line at all.
 */
#include "Game/Services/CustomLogs.hpp"

#include <gmock/gmock.h>

#include <map>
#include <optional>

namespace Corvanne::Pimbrel {

TEST(CustomLogs, ShowObjectsWhereTheMessageWantsThem)
{
    std::vector<std::string> lines;
    auto listening = Log::Listen([&](auto, auto& line) { lines.push_back(line); });
    // An empty optional leaves nothing, so the line ends in a space.
    CustomLogs::ObjectLogError("{1} of {0}, {2}", std::vector{1, 2}, std::map<std::string, int>{{"a", 3}},
                               std::optional<int>());
    CustomLogs::StringLog("{0}");
    if (CustomLogs::IsEnabled)
        EXPECT_THAT(lines, testing::ElementsAre(R"([Vondral] {"a":3} of [1,2], )", "[Vondral] {0}"));
    else
        EXPECT_THAT(lines, testing::IsEmpty());
}

} // namespace Corvanne::Pimbrel
