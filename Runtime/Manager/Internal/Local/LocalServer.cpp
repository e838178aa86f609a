/*
 * Holds what the local server is to do: how far its time is ahead, and how long each download
 * takes or whether it's refused. Read replaces all of it, and DownloadOf answers from it by file
 * name.
 */
#include "Runtime/Manager/Internal/Local/LocalServer.hpp"

#include "Runtime/Utils/OrbiskLogger.hpp"

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

// Seconds, or none for the one word that may stand in their place.
std::optional<double> ReadSeconds(const Json& json, std::string_view word, JsonReader& reader)
{
    if (json.is_number())
        return json.get<double>();
    if (json != word)
        reader.FailExpected("seconds, or \"" + std::string(word) + "\"", json);
    return std::nullopt;
}

} // namespace

LocalServer::Download LocalServer::DownloadOf(const std::string& fileName)
{
    auto found = _downloads.find(fileName);
    return found == _downloads.end() ? Download() : found->second;
}

void LocalServer::Read(const Json& server, const std::string& source)
{
    // Starts from the defaults, so a missing part means no shift and no delays. After a mistake,
    // what was read before it stays.
    _timeAhead = 0;
    _downloads.clear();
    try {
        JsonReader reader(source);
        JsonReader::Step inServer(reader, "server");
        if (!server.is_object())
            reader.FailExpected("an object", server);
        if (auto time = server.find("time"); time != server.end())
            _timeAhead = ReadSeconds(*time, "withheld", reader);
        for (auto& [file, answer] : server.value("downloads", Json::object()).items()) {
            auto delay = ReadSeconds(answer, "refused", reader);
            // 2.5 becomes a delay of 2.5 and no refusal; "refused" becomes a delay of 0 and a
            // refusal.
            _downloads[file] = {delay.value_or(0), !delay};
        }
    } catch (const JsonError& problem) {
        OrbiskLogger::Get().LogError(problem.what());
    }
}

} // namespace Corvanne::Orbisk
