#pragma once

#include "Core/Base/Profile/ProfileStates.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

class SocialService;

// Asks the player to agree to the terms of use and the privacy policy, and leads to both. Whoever leaves it in any
// other way than by "Play" has declined.
class GdprPanelBase : public PopupWith<GdprState> {
public:
    static constexpr char TermsLinkId[] = "terms", PrivacyLinkId[] = "privacy";

    static void Describe(MemberTable& table);

    void Accept() { HideWithResult(GdprState::Applied); }
    void OpenLink(std::string_view id);

protected:
    void Initialize() override;
    GdprState GetDefaultResult() override { return GdprState::Declined; }

    // Puts the question to the player; at every show.
    virtual void Setup() = 0;

    std::string TitleKey = "consent.dialog.title", DescriptionKey = "consent.dialog.description",
                TermsKey = "terms.of.use", PolicyKey = "privacy.policy", MoreKey = "more.button",
                PlayKey = "play.button";
    Need<ILocalizer> Localizer{this};

private:
    Need<SocialService> _social{this};
};

} // namespace Corvanne::Core
