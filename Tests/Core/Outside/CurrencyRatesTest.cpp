/*
 * Tests that CurrencyRates divides an amount by the currency's rate, what it does with an unusable
 * rate, and that downloaded rates are kept for the next start. The fixture runs a NetworkService
 * that believes it is online; Start makes a fresh CurrencyRates with its load running, and the
 * test disposes it.
 */
#include "Core/Outside/Revenue/CurrencyRates.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Tests/Core/Base/CrashReports.hpp"
#include "Tests/CoreTest.hpp"
#include "Tests/Engine/WebServer.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct CurrencyRatesTest : CoreTest {
    // Has to stay the first member, since the references below are initialized from it in order of
    // declaration.
    std::shared_ptr<Container> container = Container::Create();
    CrashReports& crashes = container->Bind<CrashReports>();
    NetworkService& network = container->Bind<NetworkService>();
    CommonConfig& config = container->Bind<CommonConfig>();

    CurrencyRatesTest()
    {
        container->Bind<QuellonConfig>();
        container->Build();
        network.IsDeviceOnline = [] { return true; };
        config.RemoteCurrencyRatesUrl = "";
        Detach(network.LoadAsync({}));
        PlayFrames(2);
    }
    ~CurrencyRatesTest() override
    {
        network.Dispose();
        PlayFrames(1);
    }
    std::shared_ptr<CurrencyRates> Start() const
    {
        auto rates = container->Make<CurrencyRates>();
        Detach(rates->LoadAsync({}));
        return rates;
    }
};

} // namespace

TEST_F(CurrencyRatesTest, ARateThatIsNoneGivesNothingAndIsReported)
{
    data.Write("currency_rates.json", R"({"USD": "1", "JPY": 160, "free": "0", "odd": "NaN", "words": "two"})");
    auto rates = Start();
    // 320 / 160 = 2; a rate may be written as a number or as a text.
    EXPECT_EQ(rates->Exchange("JPY", 320), 2);
    for (auto currency : {"free", "odd"}) {
        EXPECT_EQ(rates->Exchange(currency, 5), 0);
        // Taking the errors out here leaves one per currency to check, and lets the last check
        // show that "words" went to the crash reports instead.
        EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("has incorrect value"))) << currency;
    }
    EXPECT_EQ(rates->Exchange("words", 5), 0);
    EXPECT_THAT(crashes.texts,
                ElementsAre(HasSubstr("[EXCEPTION][CurrencyRates]: Exchange/The rate of words is not a number")));
    EXPECT_THAT(errors, IsEmpty());
    rates->Dispose();
}

TEST_F(CurrencyRatesTest, ADownloadIsKeptAndItsCancellationIsLogged)
{
    std::string answer = WebServer::Ok(R"({"USD": "2"})");
    WebServer server([&](auto&) { return answer; });
    config.RemoteCurrencyRatesUrl = server.address;
    auto rates = Start();
    // The download takes real time, hence the sleep beside the frame. The loop ends once the rate
    // is no longer 1, or after 500 rounds, at least 5 seconds.
    for (int i = 0; i < 500 && rates->Exchange("USD", 1) == 1; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        PlayFrames(1);
    }
    EXPECT_EQ(rates->Exchange("USD", 1), 0.5);
    rates->Dispose();

    answer = "";
    rates = Start();
    // No frame has been played since Start, so 1 / 2 = 0.5 comes from the rates kept by the first
    // download.
    EXPECT_EQ(rates->Exchange("USD", 1), 0.5);
    EXPECT_THAT(errors, IsEmpty());
    rates->Dispose();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("LoadRemoteRates Canceled because service was terminated.")));
}

} // namespace Corvanne::Core
