#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/App/Profile/ProfileStates.hpp"
#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

class SocialService;

// Asks the player to agree to the terms of use and the privacy policy, and leads to both. Whoever leaves it in any
// other way than by "Play" has declined.
class GdprPanel final : public PopupWith<GdprState> {
public:
    static constexpr char TermsLinkId[] = "terms", PrivacyLinkId[] = "privacy";

    GdprPanel();
    ~GdprPanel() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    GdprState GetDefaultResult() override { return GdprState::Declined; }

private:
    std::string LinkTo(const std::string& textKey, std::string_view id) const;
    Task<> OpenLink(std::string id);

    Handle<Label> _description;
    Handle<Button> _playButton;
    Color _linksColor{0, 0, 0, 1};
    Need<SocialService> _social{this};
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
