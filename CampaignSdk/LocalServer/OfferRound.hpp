#pragma once

#include "Engine/Time.hpp"
#include "Utilities/CalendarDay.hpp"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// An offer that comes again has a name of its own each time, "star_pass@2026-01-30" by the day on which it began, so
// that nothing is taken for what was reached, had or bought in an older round. The first is called as its makers wrote.
class OfferRound {
public:
    static std::string Suffix(const Utilities::CalendarDay& start) { return '@' + start.ToText().substr(0, Day); }
    // As its makers wrote it.
    static std::string Without(const std::string& name)
    {
        auto length = name.size() - std::min(name.size(), Day + 1);
        return name.substr(0, length > 0 && name[length] == '@' ? length : name.size());
    }
    // The names of those that are long over. The latest stay: a clock that stands wrong now comes back to them, and a
    // payment may be approved late.
    template <class Record, class End>
    static std::vector<std::string> LongOver(const std::map<std::string, Record>& rounds, End endOf)
    {
        Utilities::DateTime now = Time::UtcNow();
        std::vector<std::string> names;
        for (auto& [name, round] : rounds) {
            auto isLater = [&](auto& other) {
                auto end = endOf(other.second);
                return Without(other.first) == Without(name) && end > endOf(round) && end <= now;
            };
            if (std::ranges::count_if(rounds, isLater) >= Kept)
                names.push_back(name);
        }
        return names;
    }

private:
    static constexpr int Kept = 3;
    static constexpr std::size_t Day = sizeof "2026-01-30" - 1;
};

} // namespace Corvanne::Orbisk
