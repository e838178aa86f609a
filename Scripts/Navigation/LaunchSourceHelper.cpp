/*
 * Remembers the parameter of the last deep link and announces it, and keeps a launch source that a
 * link or a loss of focus sets to Other.
 */
#include "Scripts/Navigation/LaunchSourceHelper.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Pimbrel {

void LaunchSourceHelper::Initialize()
{
    _subscriptions += Application::Link().Subscribe([this](const std::string& url) { OnDeepLinkReceived(url); });
    _subscriptions += _appEvents->OnEventFired().Subscribe([this](Core::AppEventType type) {
        if (type == Core::AppEventType::FocusLost)
            _launchSource = LaunchSource::Other;
    });
}

// What counts stands between the first "://" and the next one, if there is one.
void LaunchSourceHelper::OnDeepLinkReceived(const std::string& url)
{
    constexpr std::string_view separator = "://";
    if (url.empty())
        return;
    _launchSource = LaunchSource::Other;
    auto begin = url.find(separator);
    if (begin == url.npos)
        return;
    begin += separator.size();
    auto wish = url.substr(begin, url.find(separator, begin) - begin);
    if (wish.empty())
        return;
    _lastDeepLinkParam = wish;
    _deepLinkSet.Publish();
}

} // namespace Corvanne::Pimbrel
