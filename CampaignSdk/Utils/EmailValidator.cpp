/*
 * Checks the form of an address step by step, from blank text through length and at signs to the
 * parts around the sign. The early steps each name their own error, while whatever fails in the
 * last expression stays Unexpected.
 */
#include "CampaignSdk/Utils/EmailValidator.hpp"

#include <algorithm>

namespace Corvanne::Orbisk {

namespace {

constexpr std::string_view Blanks = " \t\n\r\f\v";
constexpr std::size_t LongestAddress = 254, LongestName = 64, LongestDomain = 253;
constexpr std::size_t ShortestEnding = 2, LongestEnding = 63;

// Lengths count characters, not bytes.
std::size_t Length(std::string_view text)
{
    // Bytes of the form 10xxxxxx continue a UTF-8 character and aren't counted: "é" has two bytes
    // but length 1.
    return static_cast<std::size_t>(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));
}

bool IsBetween(std::string_view text, std::size_t least, std::size_t most)
{
    return Length(text) >= least && Length(text) <= most;
}

} // namespace

bool EmailValidator::IsValidEmail(std::string_view text, EmailValidationError& error)
{
    error = EmailValidationError::Unexpected;
    auto fail = [&](EmailValidationError reason) {
        error = reason;
        return false;
    };
    if (text.find_first_not_of(Blanks) == text.npos)
        return fail(EmailValidationError::Empty);
    // Comes before the search for the sign, so 300 letters without one are TooLong, not NoAtSign.
    if (Length(text) > LongestAddress)
        return fail(EmailValidationError::TooLong);
    auto at = text.find('@');
    if (at == text.npos)
        return fail(EmailValidationError::NoAtSign);
    if (text.find('@', at + 1) != text.npos)
        return fail(EmailValidationError::DuplicatedAtSign);
    auto name = text.substr(0, at), domain = text.substr(at + 1);
    auto dot = domain.rfind('.');
    // Refuses blanks at the ends as well as inside. The last dot needs something before it: the
    // domain ".com" fails, "a.com" passes with the ending "com".
    return text.find_first_of(Blanks) == text.npos && IsBetween(name, 1, LongestName) &&
           IsBetween(domain, 1, LongestDomain) && dot != domain.npos && dot > 0 &&
           IsBetween(domain.substr(dot + 1), ShortestEnding, LongestEnding);
}

} // namespace Corvanne::Orbisk
