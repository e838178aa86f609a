#pragma once

#include "Utilities/EnumTable.hpp"

#include <string_view>

namespace Corvanne::Orbisk {

enum class EmailValidationError { Unexpected, Empty, TooLong, NoAtSign, DuplicatedAtSign };

constexpr auto EnumTable(EmailValidationError) { return Utilities::OwnNames<EmailValidationError>(); }

// Tells whether a text has the form of an e-mail address.
class EmailValidator {
public:
    // The error has a meaning only if the answer is false.
    static bool IsValidEmail(std::string_view text, EmailValidationError& error);
};

} // namespace Corvanne::Orbisk
