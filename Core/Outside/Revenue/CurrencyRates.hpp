#pragma once

#include "Core/Base/Services/Service.hpp"

#include <map>

namespace Corvanne::Core {

class CommonConfig;
class NetworkService;
class QuellonConfig;

// Turns prices into US dollars. The newest table of rates is fetched once a run and kept for the next; the game's own
// serves until there is one.
class CurrencyRates final : public Service {
public:
    // In US dollars; 0 for a currency without a rate, which is reported.
    double Exchange(const std::string& currency, double amount) const;

    std::string LogTag() const override { return "CurrencyRates"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    // Takes the text's table in place of the present one, if it is one.
    bool Take(const std::string& json);
    bool TryLoadDownloadedRatesFile();
    Task<> LoadDefaultRatesFile();
    Task<> LoadRemoteRates();
    std::filesystem::path DownloadedPath() const;

    std::map<std::string, std::string> _rates; // what a dollar costs, as a number's text
    Need<NetworkService> _network{this};
    Ready<CommonConfig> _commonConfig{this};
    Ready<QuellonConfig> _quellonConfig{this};
};

} // namespace Corvanne::Core
