/*
 * Checks which addresses count as valid and what happens to one that a player sends for a present.
 * The first test asks the validator alone; the second goes through the menu, where a wrong address
 * brings nothing and a right one brings the bonus, lands in the profile and ends the offer. The
 * address itself must appear neither in what is sent nor in the log.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/Email/EmailPopup.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

TEST(EmailValidator, KnowsAddressesByTheirForm)
{
    using Core::EmailValidator;
    // The limit is 49 characters: 44 letters and the five of "@b.de" just fit, and one letter more
    // is too long.
    std::string longest = std::string(49 - 5, 'a') + "@b.de", tooLong = "a" + longest;
    // c_str() gives all elements of the list one type, without which the loop couldn't deduce it.
    for (std::string valid : {"jo.doe@mail.de", "a-b_c@my-mail.co.uk", "jörg@bäcker.eu", longest.c_str()})
        EXPECT_TRUE(EmailValidator::IsValidEmail(valid)) << valid;
    for (std::string invalid : {"", "jo", "jo@mail", "jo@mail.d", "jo@mail.info", "jo@mail..de", "jo@.de", "@mail.de",
                                "jo@doe@mail.de", "jo doe@mail.de", "jo@mail.de.", tooLong.c_str()})
        EXPECT_FALSE(EmailValidator::IsValidEmail(invalid)) << invalid;
}

TEST_F(GameTest, AnAddressIsExchangedForAPresentAndToldToNobody)
{
    OpenMenu();
    Offer(R"({"name": "coins_shop"}, {"name": "letter", "spot": "home_coins", "type": "bonus_inapp",
        "screen": {"type": "Custom", "screenId": "email_creative"}, "products": [{"productId": "letter",
        "productType": "Bonus", "productContext": {"items": [{"bonus": "hop", "count": 1}]}}]})");
    int before = Owned(BaseCurrencyType::Transfer);
    Tap("Coins");
    auto& input = WaitFor("Input").Require<InputField>();
    // Without a dot and an ending the address is refused, and the popup stays open for the next
    // try.
    input.Text = "nobody@mail";
    Tap("Send");
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), before);
    input.Text = "nobody@mail.de";
    Tap("Send");
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), before + 1);
    EXPECT_EQ(Get<Core::CommonProfile>().Email.Value(), "nobody@mail.de");
    Tap("Ok");
    Play(1);
    EXPECT_FALSE(World::FindActive("EmailPopup"));
    Tap("Coins");
    WaitFor("StorePanel"); // the present is had
    EXPECT_FALSE(Sent("email_popup_sent").empty());
    // A popup that closes after a sent address isn't reported as closed by the player.
    EXPECT_THAT(Sent("email_popup_closed"), testing::IsEmpty());
    EXPECT_THAT(Sent("nobody@"), testing::IsEmpty());
    EXPECT_THAT(infos, testing::Each(testing::Not(testing::HasSubstr("nobody@"))));
}

} // namespace Corvanne::Pimbrel
