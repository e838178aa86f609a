/*
 * Declares the in-game form of the question: its labels, its button and the look of the links in
 * its text, while accepting and declining come from the base class.
 */
#pragma once

#include "Core/Outside/Consent/GdprPanelBase.hpp"
#include "Engine/Render/Label.hpp"
#include "SceneUtilities/RichTextBuilder.hpp"

namespace Corvanne::Core {

// The question as a window of the game.
class GdprPanel final : public GdprPanelBase {
public:
    static void Describe(MemberTable& table);

protected:
    void Setup() override;

private:
    std::string LinkTo(const std::string& textKey, std::string_view id) const;
    // Takes the id by value, as a coroutine may outlive the caller's string.
    Task<> OpenBehindBlock(std::string linkId);

    Handle<Label> _title, _description, _play;
    Handle<Button> _playButton;
    bool _linksClicks = true;
    Utilities::RichTextProps _linksStyle = Utilities::RichTextProps::None;
    Utilities::RichTextCase _linksCase = Utilities::RichTextCase::Normal;
    Color _linksColor{0, 0, 0, 1};
};

} // namespace Corvanne::Core
