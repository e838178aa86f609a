#include "Utilities/EncryptionUtils.hpp"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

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

} // namespace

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
