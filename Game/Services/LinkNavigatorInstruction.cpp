/*
 * Reads a link into a target and hands it to the provider of the running module. A link from
 * outside stays with the launch source helper until a provider is in use, and is taken from there
 * only once. Use doesn't look for a waiting link, so a module calls TryProcessDeepLink after it.
 */
#include "Game/Services/LinkNavigatorInstruction.hpp"

#include "CampaignSdk/Types/ProductDef.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Game/Services/LaunchSourceHelper.hpp"

#include <algorithm>
#include <cctype>

namespace Corvanne::Pimbrel {

namespace {

constexpr auto OpenSpotKey = Orbisk::InternalLinkProduct::OpenSpot;
constexpr std::string_view ModesPageKey = "modes", DailyChallengeKey = "daily_challenge"_link;

bool Contains(std::string_view link, std::string_view key)
{
    // Only the link's letters are made small, so the key has to be in small letters already.
    auto isSame = [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; };
    return !std::ranges::search(link, key, isSame).empty();
}

} // namespace

std::optional<LinkTarget> LinkNavigatorInstruction::Read(const std::string& link, bool isInternal)
{
    using enum LinkTarget::Place;
    if (Contains(link, OpenSpotKey)) {
        auto spot = link;
        // The search goes on where the key was cut out: with K as the key, "aKbKc" leaves "abc".
        for (auto at = spot.find(OpenSpotKey); at != spot.npos; at = spot.find(OpenSpotKey, at))
            spot.erase(at, OpenSpotKey.size());
        return LinkTarget{Spot, link, spot};
    }
    // This holds for links from inside too; they don't fall through to home.
    if (Contains(link, ModesPageKey))
        return {}; // the game has one mode
    if (Contains(link, DailyChallengeKey))
        return LinkTarget{DailyChallenge, link};
    return isInternal ? std::optional(LinkTarget{Home, link}) : std::nullopt;
}

void LinkNavigatorInstruction::Initialize()
{
    _links = _launchSourceHelper->DeepLinkSet().Subscribe([this] { TryProcessDeepLink(); });
}

void LinkNavigatorInstruction::NavigateTo(const std::string& link, bool isInternal)
{
    if (auto target = Read(link, isInternal); target && _provider)
        _provider->GoTo(*target);
}

void LinkNavigatorInstruction::TryProcessDeepLink()
{
    // The provider is checked before Take, which empties the store; otherwise the link would be
    // lost between two modules.
    if (_provider && !_launchSourceHelper->LastDeepLinkParam().empty())
        NavigateTo(_launchSourceHelper->Take(), false);
}

Subscription LinkNavigatorInstruction::Use(INavigationProvider& provider)
{
    _provider = &provider;
    return Subscription([self = Share(*this), &provider] {
        // When a new module has registered before the old handle is released, the new one stays.
        if (self->_provider == &provider)
            self->_provider = nullptr;
    });
}

} // namespace Corvanne::Pimbrel
