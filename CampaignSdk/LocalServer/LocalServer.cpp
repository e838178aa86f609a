/*
 * Turns the "server" part of the campaign file into the pretended behaviour of the makers' server:
 * a clock offset, and a delay or refusal for downloads. Read fills the static fields, with
 * ReadSeconds settling the number or the one allowed word, and TimeAhead and DownloadOf answer
 * from them until the next Read. Problems go to the SDK's log as errors.
 */
#include "CampaignSdk/LocalServer/LocalServer.hpp"

#include "CampaignSdk/Utils/OrbiskLogger.hpp"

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

// A member that can't be read costs nothing but itself.
template <class Read>
void ForEachMember(const Json& object, JsonReader& reader, Read read)
{
    if (!object.is_object())
        reader.FailExpected("an object", object);
    for (auto& [name, value] : object.items())
        reader.Attempt(name, [&] { read(name, value); });
}

} // namespace

// A file that isn't listed gets a default Download: no delay and no refusal.
LocalServer::Download LocalServer::DownloadOf(const std::string& fileName)
{
    auto found = _downloads.find(fileName);
    return found == _downloads.end() ? Download() : found->second;
}

void LocalServer::Read(const Json& server, const std::string& source)
{
    // Back to the defaults first, so that a member taken out of the file doesn't keep its value
    // from the last reading.
    _timeAhead = 0;
    _downloads.clear();
    JsonReader reader(source);
    reader.onError = [](const std::string& problem) { OrbiskLogger::Get().LogError(problem); };
    reader.Attempt("server", [&] {
        ForEachMember(server, reader, [&](const std::string& name, const Json& value) {
            if (name == "time")
                _timeAhead = ReadSeconds(value, "withheld", reader);
            else if (name == "downloads")
                ReadDownloads(value, reader);
            else
                reader.Fail("there is no member of this name");
        });
    });
}

void LocalServer::ReadDownloads(const Json& downloads, JsonReader& reader)
{
    ForEachMember(downloads, reader, [&](const std::string& file, const Json& answer) {
        // A 4 becomes {4, false}; "refused" reads as none and becomes {0, true}.
        auto delay = ReadSeconds(answer, "refused", reader);
        _downloads[file] = {delay.value_or(0), !delay};
    });
}

} // namespace Corvanne::Orbisk
