#pragma once

#include "Utilities/CalendarDay.hpp"

#include <algorithm>
#include <string>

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

private:
    static constexpr std::size_t Day = sizeof "2026-01-30" - 1;
};

} // namespace Corvanne::Orbisk
