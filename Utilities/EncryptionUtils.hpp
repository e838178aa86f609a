#pragma once

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

class EncryptionUtils {
public:
    // The MD5 of the bytes as 32 lower-case hexadecimal digits: a name for a content, no protection against anybody.
    static std::string CalculateMd5Hash(std::string_view text);
    // Whether a text has that form.
    static bool IsMd5Hash(std::string_view text);
};

} // namespace Corvanne::Utilities
