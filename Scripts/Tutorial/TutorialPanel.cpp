/*
 * Puts the bubble at a tag, plays a sound and reveals the text as time passes. ShowPanel resets
 * the clock that Update advances, so another call starts again from the first letter.
 */
#include "Scripts/Tutorial/TutorialPanel.hpp"

#include "Engine/Render/Label.hpp"
#include "Engine/Time.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Session/View/Board/PimbrelSound.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TutorialPanel);

void TutorialPanel::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("Body", &TutorialPanel::_body).Required();
    table.Member("Picture", &TutorialPanel::_picture).Required();
    table.Member("DescriptionText", &TutorialPanel::_descriptionText).Required();
    table.Member("ShowingCharacterDelay", &TutorialPanel::_showingCharacterDelay);
}

void TutorialPanel::ShowPanel(std::string text, const Node& tag)
{
    _descriptionText->Text = std::move(text);
    _descriptionText->VisibleCharacters = 0;
    _writing = 0;
    // Only the flat position comes from the tag; the body keeps its own depth.
    _body->SetWorldPosition({tag.WorldPosition().Flat(), _body->WorldZ()});
    _picture->SetLocalScale(tag.LocalScale());
    _audio->TryPlay(Core::SoundId(PimbrelSound::Clue).ToString());
    Show();
}

void TutorialPanel::Update()
{
    // Only the body is switched off, so the letters go on counting meanwhile.
    _body->SetActive(_screen->IsFree(OnScreen::Popups | OnScreen::Refills | OnScreen::Campaigns));
    _writing += Time::Delta();
    // At 0.025 seconds a letter, 0.11 seconds show 4 letters; the text's length is the limit.
    _descriptionText->VisibleCharacters =
        std::min(static_cast<int>(_writing / _showingCharacterDelay), _descriptionText->CharacterCount());
}

} // namespace Corvanne::Pimbrel
