/*
 * Shows a list of texts one by one in a bubble that follows a node. Update drives it all by three
 * clocks: the old text fades out, Write puts in the next, its letters appear, and then the reading
 * time runs. A tap or the end of that time leads through SkipDescription to the next text, or sets
 * Complete on the last.
 */
#include "Game/Tutorial/TutorialPanel.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Services/ScreenWatch.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TutorialPanel);

void TutorialPanel::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("Body", &TutorialPanel::_body).Required();
    table.Member("Picture", &TutorialPanel::_picture).Required();
    table.Member("DescriptionText", &TutorialPanel::_descriptionText).Required();
    table.Member("DescriptionChangeTime", &TutorialPanel::_descriptionChangeTime);
    table.Member("ShowingCharacterDelay", &TutorialPanel::_showingCharacterDelay);
}

void TutorialPanel::ShowPanel(std::vector<std::string> texts, AutoCompleteType autoComplete, Node& tag)
{
    _tag = tag;
    FollowTag();
    _picture->SetLocalScale(tag.LocalScale());
    _texts = std::move(texts);
    _autoComplete = autoComplete;
    // An instant panel is complete from the start, even with several texts still to come.
    Complete = autoComplete == AutoCompleteType::Instant;
    _index = 0;
    Write();
    _audio->TryPlay(Core::SoundId(PimbrelSound::Clue).ToString());
    Show();
}

// Its place moves when the window changes its size.
void TutorialPanel::FollowTag()
{
    if (_tag)
        _body->SetWorldPosition({_tag->WorldPosition().Flat(), _body->WorldZ()});
}

void TutorialPanel::UpdatePanel(std::vector<std::string> texts, AutoCompleteType autoComplete)
{
    _texts = std::move(texts);
    _autoComplete = autoComplete;
    Complete = false;
    ChangeDescription(0);
}

void TutorialPanel::ChangeDescription(std::size_t index)
{
    // The index is already that of the new text while the old one is still fading; Update calls
    // Write when the fade is over.
    _index = index;
    _fadingOut = _descriptionChangeTime;
    if (_autoComplete == AutoCompleteType::Instant && IsLast())
        Complete = true;
}

void TutorialPanel::Write()
{
    _descriptionText->Text = _texts.at(_index);
    _descriptionText->VisibleCharacters = 0;
    _descriptionText->Color.a = 0;
    _writing = _reading = 0;
}

void TutorialPanel::Update()
{
    FollowTag();
    // Only the body is switched off, so this Update keeps running and can bring it back.
    _body->SetActive(_screen->IsFree(OnScreen::Popups | OnScreen::Refills | OnScreen::Campaigns));
    if (_texts.empty())
        return;
    auto strength = [this](double seconds) {
        // With a fade of 0.35 seconds, 0.07 seconds give a strength of 0.2.
        return static_cast<float>(std::clamp(seconds / _descriptionChangeTime, 0.0, 1.0));
    };
    if (_fadingOut > 0) {
        _fadingOut -= Time::Delta();
        _descriptionText->Color.a = strength(_fadingOut);
        if (_fadingOut <= 0)
            Write();
        return;
    }
    _writing += Time::Delta();
    _descriptionText->Color.a = strength(_writing);
    // Counted from the time and not by frames, so a slow frame loses no letters: at 0.025 seconds
    // a letter, 1.01 seconds give 40.
    int written = static_cast<int>(_writing / _showingCharacterDelay), length = _descriptionText->CharacterCount();
    _descriptionText->VisibleCharacters = std::min(written, length);

    // Instant texts go on although Complete is set, since it says nothing there about the texts
    // being through.
    if (State() != Core::PanelState::Show || (_autoComplete != AutoCompleteType::Instant && Complete))
        return;
    if (written >= length)
        _reading += Time::Delta();
    bool isRead = _reading >= _config->TutorialMessageAutoChangeTime;
    // A tap also counts while letters are still appearing. Waiting moves on from the last text
    // only in the Delayed mode; Finished needs the tap.
    if ((EventSystem::PrimaryWentDown() && CanHit()) ||
        (isRead && (!IsLast() || _autoComplete == AutoCompleteType::Delayed)))
        SkipDescription();
}

void TutorialPanel::SkipDescription()
{
    if (IsLast())
        Complete = true;
    else
        ChangeDescription(_index + 1);
}

// A tap counts on the bubble, on buttons and on the board, but not on other parts of the screen.
bool TutorialPanel::CanHit() const
{
    // Only the front hit is looked at, so a button behind another part of the screen doesn't
    // count.
    auto hit = EventSystem::HitAll(EventSystem::PrimaryPosition());
    return hit.empty() || !hit.front()->HasRect() || hit.front()->IsUnder(GetNode()) || hit.front()->Get<Button>();
}

} // namespace Corvanne::Pimbrel
