#pragma once

namespace Corvanne::Core {

class CommonProfile;

// What the player has answered to the game's questions about their data. Whoever follows it subscribes to the profile's
// Gdpr, which tells of both answers.
class DataConsent {
public:
    // Whether services without a switch of their own on the consent platform may have data: the player agreed to the
    // terms and, if asked about single services, accepted them all.
    static bool IsGiven(const CommonProfile& profile);
};

} // namespace Corvanne::Core
