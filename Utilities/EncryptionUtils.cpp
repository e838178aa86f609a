#include "Utilities/EncryptionUtils.hpp"

#include "Utilities/TextEncoding.hpp"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <memory>
#include <stdexcept>

namespace Corvanne::Utilities {

namespace {

using Words = std::array<std::uint32_t, 4>;

// Mixes one block of 64 bytes into the state.
void MixBlock(Words& state, const char* block)
{
    static constexpr int Turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
    static const auto Sines = [] {
        std::array<std::uint32_t, 64> sines{};
        for (int i = 0; i < 64; ++i)
            sines[i] = static_cast<std::uint32_t>(std::floor(std::abs(std::sin(i + 1.0)) * 4294967296.0));
        return sines;
    }();

    std::uint32_t words[16] = {};
    for (int i = 0; i < 64; ++i)
        words[i / 4] |= static_cast<std::uint32_t>(static_cast<unsigned char>(block[i])) << i % 4 * 8;

    auto [a, b, c, d] = state;
    for (int i = 0; i < 64; ++i) {
        std::uint32_t mixed = 0;
        int word = i;
        switch (i / 16) {
        case 0:
            mixed = (b & c) | (~b & d);
            break;
        case 1:
            mixed = (d & b) | (~d & c);
            word = 5 * i + 1;
            break;
        case 2:
            mixed = b ^ c ^ d;
            word = 3 * i + 5;
            break;
        default:
            mixed = c ^ (b | ~d);
            word = 7 * i;
        }
        mixed += a + Sines[i] + words[word % 16];
        a = d;
        d = c;
        c = b;
        b += std::rotl(mixed, Turns[i / 16][i % 4]);
    }
    state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d};
}

enum class Cipher { Decrypt, Encrypt };

// AES with 256 bits in chained blocks. The key comes from the password.
std::string Apply(Cipher way, std::string_view bytes, std::string_view password)
{
    auto& [_, salt, vector] = EncryptionUtils::Settings;
    auto data = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    unsigned char key[32];
    PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), data(salt), static_cast<int>(salt.size()),
                      100, EVP_sha384(), sizeof key, key);

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(bytes.size() + 16, '\0');
    auto out = reinterpret_cast<unsigned char*>(result.data());
    int length = 0, rest = 0;
    if (vector.size() != 16 ||
        !EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key, data(vector), way == Cipher::Encrypt) ||
        !EVP_CipherUpdate(context.get(), out, &length, data(bytes), static_cast<int>(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + length, &rest))
        throw std::invalid_argument("The text does not fit the cipher's password, salt and vector");
    result.resize(static_cast<std::size_t>(length + rest));
    return result;
}

// Base64 with the signs that mean something in an address exchanged.
constexpr std::string_view Base64Signs = "+/=", UrlSafeSigns = "-_~";

std::string Exchange(std::string text, std::string_view from, std::string_view to)
{
    for (auto& sign : text)
        if (auto place = from.find(sign); place != from.npos)
            sign = to[place];
    return text;
}

std::string ToBase64(std::string_view bytes)
{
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
    return text.empty() ? "" : Recode(Apply(Cipher::Decrypt, bytes, password), "UTF-16LE", "UTF-8");
} catch (const std::invalid_argument&) {
    return "";
}

std::string EncryptionUtils::CalculateMd5Hash(std::string_view text)
{
    Words state{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    std::size_t whole = text.size() / 64 * 64;
    for (std::size_t at = 0; at < whole; at += 64)
        MixBlock(state, text.data() + at);

    std::string rest(text.substr(whole));
    rest += '\x80';
    rest.resize((rest.size() + 8 + 63) / 64 * 64);
    for (std::uint64_t i = 0, bits = text.size() * std::uint64_t{8}; i < 8; ++i)
        rest[rest.size() - 8 + i] = static_cast<char>(bits >> i * 8);
    for (std::size_t at = 0; at < rest.size(); at += 64)
        MixBlock(state, rest.data() + at);

    std::string hash;
    for (auto word : state)
        for (int byte = 0; byte < 4; ++byte)
            for (int shift : {byte * 8 + 4, byte * 8})
                hash += "0123456789abcdef"[word >> shift & 15];
    return hash;
}

bool EncryptionUtils::IsMd5Hash(std::string_view text)
{
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

} // namespace Corvanne::Utilities
