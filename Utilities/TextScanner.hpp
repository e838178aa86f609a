#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace Corvanne::Utilities {

// Walks through a short text of a fixed form, such as a date, taking digits and signs from its front.
class TextScanner {
public:
    explicit TextScanner(std::string_view text) : _rest(text) {}

    bool AtEnd() const { return _rest.empty(); }
    std::string_view Rest() const { return _rest; }

    bool Take(char expected)
    {
        if (!_rest.starts_with(expected))
            return false;
        _rest.remove_prefix(1);
        return true;
    }
    // A number of least to most digits; none when there are fewer. Further digits stay.
    std::optional<std::int64_t> Digits(int least, int most)
    {
        std::int64_t number = 0;
        int count = 0;
        while (count < most && !_rest.empty() && _rest[0] >= '0' && _rest[0] <= '9') {
            number = number * 10 + (_rest[0] - '0');
            _rest.remove_prefix(1);
            ++count;
        }
        return count < least ? std::nullopt : std::optional(number);
    }
    // The digits after a decimal point as ten-millionths; finer ones are dropped.
    std::optional<std::int64_t> Fraction()
    {
        auto before = _rest.size();
        auto digits = Digits(1, 7);
        if (!digits)
            return std::nullopt;
        for (auto count = before - _rest.size(); count < 7; ++count)
            *digits *= 10;
        while (Digits(1, 1)) {
        }
        return digits;
    }

private:
    std::string_view _rest;
};

} // namespace Corvanne::Utilities
