#include "Core/Base/Analytics/Event.hpp"

// An event is known once something includes it.
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Analytics/Events/BattlePassEvents.hpp"
#include "Core/Base/Analytics/Events/CampaignEvents.hpp"
#include "Core/Base/Analytics/Events/DailyChallengeEvents.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Analytics/Events/SocialEvents.hpp"

namespace Corvanne::Core {

namespace {

EventNames& Names()
{
    static EventNames names; // events come before main
    return names;
}

} // namespace

const EventNames& KnownEvents() { return Names(); }

Detail::KnownEvent::KnownEvent(std::string_view name, std::initializer_list<std::string_view> params)
{
    Names()[name].insert(params.begin(), params.end());
}

} // namespace Corvanne::Core
