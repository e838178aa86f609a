/*
 * Keeps a table of currency rates and converts amounts with it. The start uses the rates
 * downloaded earlier, or else those shipped with the game, while a detached task waits for the
 * network and fetches newer ones. All three sources go through Take, which replaces the whole
 * table. Rates stay as text until Exchange parses them.
 */
#include "Core/Outside/Revenue/CurrencyRates.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "SceneUtilities/EmbeddedAssets.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Core {

// ---- Loading

Task<> CurrencyRates::InitializeAsync(std::stop_token)
{
    // Detached, so that the start doesn't wait for the network.
    Detach(LoadRemoteRates());
    if (!TryLoadDownloadedRatesFile())
        co_await LoadDefaultRatesFile();
}

bool CurrencyRates::Take(const std::string& json)
{
    // Parsing is told not to throw; broken text gives a value that is no object and is refused
    // below.
    auto table = Utilities::Json::parse(json, nullptr, false);
    if (!table.is_object())
        return false;
    // The new table is built aside, so a refused text leaves the present rates as they were. A
    // number such as 1.25 and a string "1.25" end up as the same text.
    std::map<std::string, std::string> rates;
    for (auto& [currency, rate] : table.items())
        rates[currency] = rate.is_string() ? rate.get<std::string>() : rate.dump();
    _rates = std::move(rates);
    return true;
}

std::filesystem::path CurrencyRates::DownloadedPath() const
{
    return Application::DataFolder() / _quellonConfig->CurrencyRatePath;
}

bool CurrencyRates::TryLoadDownloadedRatesFile()
{
    try {
        auto text = Utilities::SafeFile::Read(DownloadedPath());
        // A file that doesn't exist is no error and returns false silently, which leads to the
        // default rates. Only a file that Take refuses is logged.
        if (!text || Take(*text))
            return text.has_value();
        LogError("[TryLoadDownloadedRatesFile] Error during deserialize downloaded rates: result has not compatible "
                 "format: " +
                 DownloadedPath().string());
    } catch (const std::exception&) {
        LogException(std::current_exception(), "TryLoadDownloadedRatesFile");
    }
    return false;
}

Task<> CurrencyRates::LoadDefaultRatesFile()
{
    auto text = co_await Utilities::EmbeddedAssets::LoadTextFileFromStreamingAssets(_quellonConfig->CurrencyRatePath,
                                                                                    Disposers().Token());
    // Downloaded rates may have been quicker, and they are newer.
    if (text && _rates.empty() && !Take(*text))
        LogError("LoadDefaultRatesFile Error during deserialize default rates: result has not compatible format");
}

Task<> CurrencyRates::LoadRemoteRates()
{
    auto token = Disposers().Token();
    co_await WaitForValue<NetworkState>(
        _network->Reachability(), [](auto& state) { return state == NetworkState::Reachable; }, token);
    auto& address = _commonConfig->RemoteCurrencyRatesUrl;
    if (address.empty())
        co_return;
    // The reply is written to disk only after Take has accepted it, so a malformed one never
    // replaces the last good file.
    try {
        auto reply = co_await Web::Get(address, 0, token);
        if (!reply.IsSuccess())
            LogError("[LoadRemoteRates] Error loading rates: " + reply.error);
        else if (Take(reply.content))
            Utilities::SafeFile::Write(DownloadedPath(), reply.content);
    } catch (const OperationCancelled& end) {
        LogError(
            fmt::format("LoadRemoteRates Canceled because service was terminated. More information -> {}", end.what()));
    } catch (const std::exception&) {
        LogException(std::current_exception(), "LoadRemoteRates");
    }
}

// ---- Use

double CurrencyRates::Exchange(const std::string& currency, double amount) const
{
    // Each failure below is logged and gives 0, so a caller can't tell it from an amount of 0 by
    // the result alone.
    auto found = _rates.find(currency);
    if (found == _rates.end()) {
        LogError("Not found currency rate for " + currency);
        return 0;
    }
    auto& text = found->second;
    double rate = 0;
    // The whole text has to be a number: "1.25" passes, while "1,25" or "1.25x" stops early and is
    // refused.
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), rate);
    if (problem != std::errc() || end != text.data() + text.size()) {
        auto failure = std::invalid_argument(fmt::format("The rate of {} is not a number: \"{}\"", currency, text));
        LogException(std::make_exception_ptr(failure), "Exchange");
        return 0;
    }
    // A rate says how many units of the currency make one unit of the base, hence the division: 10
    // at a rate of 1.25 gives 8. The check also catches "inf" and "nan", which from_chars accepts.
    if (rate > 0 && std::isfinite(rate))
        return amount / rate;
    LogError(fmt::format("Exchange Currency rate for currency {} has incorrect value {}", currency, text));
    return 0;
}

} // namespace Corvanne::Core
