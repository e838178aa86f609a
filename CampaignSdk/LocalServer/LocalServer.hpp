#pragma once

#include "Utilities/Json.hpp"

#include <map>
#include <optional>
#include <string>

namespace Corvanne::Orbisk {

// How the makers' server behaves towards this game, so that a person can see every outcome. It stands in the file of
// campaigns in the data folder:
//
//     "server": { "time": 3600, "downloads": { "sale.png": 4, "gone.png": "refused" } }
class LocalServer {
public:
    struct Download {
        double Delay = 0; // seconds
        bool IsRefused = false;
    };

    // How far the server's clock is ahead of the device's, in seconds; none while it keeps the time to itself.
    static std::optional<double> TimeAhead() { return _timeAhead; }
    static Download DownloadOf(const std::string& fileName);
    static void Read(const Utilities::Json& server, const std::string& source);

private:
    static void ReadDownloads(const Utilities::Json& downloads, Utilities::JsonReader& reader);

    static inline std::optional<double> _timeAhead = 0;
    static inline std::map<std::string, Download> _downloads;
};

} // namespace Corvanne::Orbisk
