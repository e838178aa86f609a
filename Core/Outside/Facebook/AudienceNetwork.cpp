/*
 * Writes the data processing options to the sent log under one name; country and state appear in
 * the entry only if the longer overload is used.
 */
#include "Core/Outside/Facebook/AudienceNetwork.hpp"

#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

void AudienceNetwork::SetDataProcessingOptions(const std::vector<std::string>& options)
{
    SentLog::Write("AudienceNetwork", {{"data_processing_options", options}});
}

void AudienceNetwork::SetDataProcessingOptions(const std::vector<std::string>& options, int country, int state)
{
    SentLog::Write("AudienceNetwork", {{"data_processing_options", options}, {"country", country}, {"state", state}});
}

} // namespace Corvanne::Core
