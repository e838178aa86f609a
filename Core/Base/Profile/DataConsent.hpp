#pragma once

namespace Corvanne::Core {

class CommonProfile;

// What the player has answered to the game's questions about their data. Whoever follows it subscribes to the profile's
// Gdpr, which tells of both answers.
class DataConsent {
public:
    // Whether services without a switch of their own on the consent platform may have data: the player agreed to the
    // terms and accepted all services. Only where the law wants no answer about these are the terms enough.
    static bool IsGiven(const CommonProfile& profile);
};

} // namespace Corvanne::Core
