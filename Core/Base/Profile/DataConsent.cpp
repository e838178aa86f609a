/*
 * Works out consent from the stored answers alone: without the terms it is refused, and a missing
 * answer counts as agreement only where none is required.
 */
#include "Core/Base/Profile/DataConsent.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"

namespace Corvanne::Core {

bool DataConsent::IsGiven(const CommonProfile& profile)
{
    using enum ConsentInteraction;
    return profile.Gdpr == GdprState::Applied &&
           (profile.ConsentStatus == AcceptAll ||
            (profile.ConsentStatus == NoInteraction && !profile.MustAnswerAboutData));
}

} // namespace Corvanne::Core
