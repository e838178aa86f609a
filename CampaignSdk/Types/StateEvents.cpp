/*
 * Runs one action over each event that ForEach lists, so an event missing there is neither
 * forwarded nor cleared.
 */
#include "CampaignSdk/Types/StateEvents.hpp"

namespace Corvanne::Orbisk {

void StateEvents::PassOnTo(StateEvents& other, Disposables& until)
{
    ForEach([&](auto event) {
        // The handler keeps a reference into other, which must therefore outlive the group.
        until += (this->*event).Subscribe([&target = other.*event](auto... arguments) { target(arguments...); });
    });
}

void StateEvents::Clear()
{
    ForEach([this](auto event) { (this->*event).Clear(); });
}

} // namespace Corvanne::Orbisk
