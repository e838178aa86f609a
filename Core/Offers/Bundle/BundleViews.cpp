/*
 * Gives code a handle on the parts of a designed offer screen: button texts chosen by id, extra
 * panels chosen by type, rewards to fill or clear, and animators to wait for. A reward shows that
 * it was taken through an ExtraPanelsViewComponent, if it finds one. DoAnimator sets a trigger and
 * returns when the animation has finished, the animator is gone or inactive, or the longest wait
 * is over.
 */
#include "Core/Offers/Bundle/BundleViews.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ButtonViewComponent);
SCENE_COMPONENT(ExtraPanelsViewComponent);
SCENE_COMPONENT(RewardViewComponent);

namespace {

constexpr double LongestAnimation = 5; // seconds

} // namespace

void ButtonViewComponent::ButtonText::Describe(MemberTable& table)
{
    table.Member("Id", &ButtonText::Id);
    table.Member("SceneObject", &ButtonText::SceneObject).Required();
    table.Member("Text", &ButtonText::Text).Required();
}

void ButtonViewComponent::Describe(MemberTable& table)
{
    table.Member("Button", &ButtonViewComponent::Button).Required();
    table.Member("Text", &ButtonViewComponent::Text);
    table.Member("Texts", &ButtonViewComponent::Texts);
}

// Walks the whole list, since the texts that don't match have to be hidden. An unknown id
// therefore hides them all. If two entries share the id, both are shown and the last one is
// returned.
Label* ButtonViewComponent::ShowText(std::string_view id)
{
    Label* shown = nullptr;
    for (auto& text : Texts) {
        text.SceneObject->SetActive(text.Id == id);
        if (text.Id == id)
            shown = text.Text;
    }
    return shown;
}

void ExtraPanelsViewComponent::ExtraPanelElement::Describe(MemberTable& table)
{
    table.Member("Type", &ExtraPanelElement::Type);
    table.Member("Panel", &ExtraPanelElement::Panel).Required();
}

void ExtraPanelsViewComponent::Describe(MemberTable& table)
{
    table.Member("Panels", &ExtraPanelsViewComponent::_panels);
}

// Shows the first panel of the type and leaves the others as they are, so call HideAllPanels
// before it to have one alone.
Node* ExtraPanelsViewComponent::TryShowPanel(ExtraPanelType type)
{
    auto found = std::ranges::find(_panels, type, &ExtraPanelElement::Type);
    if (found == _panels.end())
        return nullptr;
    found->Panel->SetActive(true);
    return found->Panel;
}

void ExtraPanelsViewComponent::HideAllPanels()
{
    for (auto& panel : _panels)
        panel.Panel->SetActive(false);
}

void RewardViewComponent::Describe(MemberTable& table)
{
    table.Member("Image", &RewardViewComponent::Image).Required();
    table.Member("Text", &RewardViewComponent::Text).Required();
}

void RewardViewComponent::SetData(Sprite sprite, std::string text)
{
    // Clear may have switched the image off.
    Image->SetEnabled(true);
    Image->Sprite = std::move(sprite);
    Text->Text = std::move(text);
}

void RewardViewComponent::Clear()
{
    Image->SetEnabled(false);
    Text->Text.clear();
}

void RewardViewComponent::SetTaken(bool taken)
{
    auto extras = Get<ExtraPanelsViewComponent>();
    if (!extras)
        return;
    // Hides the extras of other types too, not only the mark for what was taken.
    extras->HideAllPanels();
    if (taken)
        extras->TryShowPanel(ExtraPanelType::Taken);
}

Task<> AnimatorControllerBase::DoAnimator(Handle<Animator> animator, AnimatorParameter trigger, std::stop_token token,
                                          bool setEnd)
{
    if (!animator || !animator->IsActiveAndEnabled())
        co_return;
    animator->SetTrigger(trigger);
    // A step of no time lets the trigger take effect now; the state read below would otherwise be
    // the one from before it.
    animator->Evaluate(0);
    if (setEnd) {
        // Jumps to the end of the state just entered, and the second step of no time applies it.
        animator->Play(animator->CurrentState(), 1);
        animator->Evaluate(0);
    }
    // An animator that disappears or is switched off during the wait counts as done, so nobody
    // waits for a screen that has closed.
    auto isDone = [&] { return !animator || !animator->IsActiveAndEnabled() || animator->IsIn("finish_animation"); };
    auto end = Time::Now() + LongestAnimation;
    co_await WaitUntil([&] { return isDone() || Time::Now() >= end; }, std::move(token));
    // Asked again to tell a finished animation from a wait that ran out. When this is true the
    // animator still exists, so its place can be read.
    if (!isDone())
        Log::Warning(animator->Place() + " doesn't come to the end of its animation");
}

} // namespace Corvanne::Core
