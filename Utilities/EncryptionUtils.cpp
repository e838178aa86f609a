/*
 * Encrypts text with AES into letters that fit an address, gives it back, and computes and
 * recognises MD5 hashes. EncryptString recodes to UTF-16LE, enciphers, encodes as Base64 and
 * exchanges three signs; DecryptString undoes these steps in reverse, so a change to one side
 * needs its counterpart on the other. Both take the salt and vector from the shared Settings at
 * each call, and a text encrypted under other values does not come back.
 */
#include "Utilities/EncryptionUtils.hpp"

#include "Utilities/TextEncoding.hpp"

#include <fmt/format.h>
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace Corvanne::Utilities {

namespace {

enum class Cipher { Decrypt, Encrypt };

// AES with 256 bits in chained blocks. The key comes from the password.
std::string Apply(Cipher way, std::string_view bytes, std::string_view password)
{
    auto& [_, salt, vector] = EncryptionUtils::Settings;
    auto data = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    unsigned char key[32];
    // Iteration count, digest and salt all shape the key, so changing one makes existing texts
    // unreadable.
    PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), data(salt), static_cast<int>(salt.size()),
                      100, EVP_sha384(), sizeof key, key);

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 32 bytes become 48.
    std::string result(bytes.size() + 16, '\0');
    auto out = reinterpret_cast<unsigned char*>(result.data());
    int length = 0, rest = 0;
    // OpenSSL reads 16 bytes of the vector without knowing its length, so the size is tested
    // first. When decrypting, the last step fails on wrong padding or an incomplete block.
    if (vector.size() != 16 ||
        !EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key, data(vector), way == Cipher::Encrypt) ||
        !EVP_CipherUpdate(context.get(), out, &length, data(bytes), static_cast<int>(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + length, &rest))
        throw std::invalid_argument("The text does not fit the cipher's password, salt and vector");
    result.resize(static_cast<std::size_t>(length + rest));
    return result;
}

// Base64, with other signs for those that have a meaning in an address.
constexpr std::string_view Base64Signs = "+/=", UrlSafeSigns = "-_~";

// Both sign lists must have the same length, as a place in one is used in the other.
std::string Exchange(std::string text, std::string_view from, std::string_view to)
{
    for (auto& sign : text)
        if (auto place = from.find(sign); place != from.npos)
            sign = to[place];
    return text;
}

std::string ToBase64(std::string_view bytes)
{
    // The extra byte takes the zero that EVP_EncodeBlock writes after the text; resizing cuts it
    // off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                                         reinterpret_cast<const unsigned char*>(bytes.data()),
                                                         static_cast<int>(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view text)
{
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                 reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    // EVP_DecodeBlock counts padding as zero bytes: TQ== gives 3, and taking off its 2 signs
    // leaves 1.
    auto padding = text.size() - std::min(text.find_last_not_of('=') + 1, text.size());
    if (length < 0 || padding > 2)
        throw std::invalid_argument("The text is not Base64");
    bytes.resize(static_cast<std::size_t>(length) - padding);
    return bytes;
}

} // namespace

EncryptionUtils::CipherSettings EncryptionUtils::Settings;

std::string EncryptionUtils::EncryptString(std::string_view text, std::string_view password)
{
    auto bytes = Apply(Cipher::Encrypt, Recode(text, "UTF-8", "UTF-16LE"), password);
    return Exchange(ToBase64(bytes), Base64Signs, UrlSafeSigns);
}

std::string EncryptionUtils::DecryptString(std::string_view text, std::string_view password)
try {
    auto bytes = FromBase64(Exchange(std::string(text), UrlSafeSigns, Base64Signs));
    // Even an empty text encrypts to one block of padding, so an empty input holds nothing to
    // decipher.
    return text.empty() ? "" : Recode(Apply(Cipher::Decrypt, bytes, password), "UTF-16LE", "UTF-8");
} catch (const std::invalid_argument&) {
    return "";
}

std::string EncryptionUtils::CalculateMd5Hash(std::string_view text)
{
    unsigned char digest[16];
    if (!EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_md5(), nullptr))
        throw std::runtime_error("The system's OpenSSL offers no MD5");
    std::string hash;
    for (auto byte : digest)
        hash += fmt::format("{:02x}", byte);
    return hash;
}

bool EncryptionUtils::IsMd5Hash(std::string_view text)
{
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

} // namespace Corvanne::Utilities
