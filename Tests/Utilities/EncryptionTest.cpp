/*
 * Compares the MD5 hashes and the text encryption with fixed expected results, so a change that
 * alters either output is noticed even if reading and writing still agree with each other. Texts
 * that can't be decrypted are answered with an empty text, not with an exception.
 */
#include "Utilities/EncryptionUtils.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

// Around the lengths at which the text's last block overflows.
TEST(EncryptionUtils, HashesAreThoseOfTheStandard)
{
    // MD5 appends one marker byte and an 8-byte length and fills up to blocks of 64 bytes. 55 + 9
    // = 64 still fits one block, while 56 needs a second; 119 and 120 are the same edge one block
    // later.
    struct {
        std::size_t length;
        const char* hash;
    } cases[] = {
        {0, "d41d8cd98f00b204e9800998ecf8427e"},    {1, "0cc175b9c0f1b6a831c399e269772661"},
        {55, "ef1772b6dff9a122358552954ad0df65"},   {56, "3b0c8ac703f828b04c6c197006d17218"},
        {63, "b06521f39153d618550606be297466d5"},   {64, "014842d480b571495a4a0363793f7367"},
        {119, "8a7bd0732ed6a28ce75f6dabc90e1613"},  {120, "5f61c0ccad4cac44c75ff505e1f1e537"},
        {1000, "cabe45dcc9ae5b66ba86600cca6b8ba8"},
    };
    for (auto& [length, hash] : cases)
        EXPECT_EQ(EncryptionUtils::CalculateMd5Hash(std::string(length, 'a')), hash) << length;
}

TEST(EncryptionUtils, OnlyHashesCountAsHashes)
{
    EXPECT_TRUE(EncryptionUtils::IsMd5Hash("0cc175b9c0f1b6a831c399e269772661"));
    // Capital hex digits are refused as well, as are texts of another length and those that look
    // like paths.
    for (auto text : {"", "../../../../../../../../../../../x", "0CC175B9C0F1B6A831C399E269772661", "0cc175b9"})
        EXPECT_FALSE(EncryptionUtils::IsMd5Hash(text)) << text;
}

// The expected texts were made with the openssl program.
TEST(EncryptionUtils, HiddenTextsAreReadAgain)
{
    for (auto [text, hidden] :
         {std::pair("", "NOl_bkivjxnVawm8NviYrQ~~"), {"Ünï 🍩 cake", "7LDE3jdaspUIXUbAW37LDHH1mVJAu1VlekYkup2H78A~"}}) {
        EXPECT_EQ(EncryptionUtils::EncryptString(text), hidden);
        EXPECT_EQ(EncryptionUtils::DecryptString(hidden), text);
        // A wrong key gives the empty text, not garbage.
        EXPECT_EQ(EncryptionUtils::DecryptString(hidden, "another"), "");
    }
    // Covers characters outside the alphabet, a text that was cut short, and one that decodes to
    // too few bytes.
    for (auto damaged : {"", "x", "~~~~", "====", "NOl_bkivjxnVawm8Nvi", "no Base64 at all", "AAAA"})
        EXPECT_EQ(EncryptionUtils::DecryptString(damaged), "") << damaged;
    // A long text spans many cipher blocks, and no part of it may be lost.
    EXPECT_EQ(EncryptionUtils::DecryptString(EncryptionUtils::EncryptString(std::string(10'000, 'x'))).size(), 10'000u);
}

} // namespace Corvanne::Utilities
