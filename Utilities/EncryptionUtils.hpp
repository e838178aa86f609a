#pragma once

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

class EncryptionUtils {
public:
    // The MD5 of the bytes as 32 lower-case hexadecimal digits: a name for the contents, but no protection.
    static std::string CalculateMd5Hash(std::string_view text);
    // Whether a text has that form.
    static bool IsMd5Hash(std::string_view text);

    // Hides a text from a passing glance, in letters that an address may hold. Whoever has the game has the password,
    // the salt and the vector too: nothing that must stay secret belongs here.
    static std::string EncryptString(std::string_view text, std::string_view password = Settings.Password);
    // Gives the text back; an empty one for whatever was not encrypted with this password.
    static std::string DecryptString(std::string_view text, std::string_view password = Settings.Password);

    struct CipherSettings {
        std::string Password = "p7Qx2mKf9T";
        std::string Salt = "sweetbox";           // 8 bytes
        std::string Vector = "0f3c5a7896b1d2e4"; // 16 bytes
    };
    static CipherSettings Settings;
};

} // namespace Corvanne::Utilities
