// Every test begins with the same luck, clock and language, whatever machine it runs on. CHANCE=7 gives it other luck.
#include "Utilities/Random.hpp"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

namespace {

struct SameEachTime : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override
    {
        auto luck = std::getenv("CHANCE");
        Corvanne::Utilities::Random::RepeatChance(luck ? std::strtoull(luck, nullptr, 10) : 1);
        setenv("TZ", "UTC", true);
        tzset();
        for (auto variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
            unsetenv(variable);
    }
};

[[maybe_unused]] const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SameEachTime);
    return true;
}();

} // namespace
