/*
 * Turns the saved pause time and the deep link into campaign parameters. Without a pause time the
 * link is left out, too.
 */
#include "Core/Money/Campaigns/SessionStartParams.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"

namespace Corvanne::Core {

Utilities::NamedValues SessionStartParams(const CommonProfile& profile, const QuellonConfig& config,
                                          const std::string& deepLink)
{
    Utilities::NamedValues params;
    if (!profile.PauseTime)
        return params;
    // The cast drops fractions, so 90.7 seconds become 90. A clock set back by 30 gives -30, which
    // is reported as 0.
    auto away = static_cast<int>((Utilities::DateTime(Time::UtcNow()) - *profile.PauseTime).TotalSeconds());
    if (away < 0)
        Log::Warning("The clock was turned back while the game was away");
    params.Set(config.AwayTimeParam, std::max(away, 0));
    if (!deepLink.empty())
        params.Set(config.DeepLinkParam, deepLink);
    return params;
}

} // namespace Corvanne::Core
