// What designers put into the screens of offers, for the game to find and fill.
#pragma once

#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

#include <stop_token>
#include <string>
#include <vector>

namespace Corvanne::Core {

// A button that says something else for each way to pay: either it has a text of its own for each of them, or one that
// is rewritten.
class ButtonViewComponent final : public Component {
public:
    struct ButtonText {
        std::string Id;
        Handle<Node> SceneObject; // shown with its text
        Handle<Label> Text;
        static void Describe(MemberTable& table);
    };

    Handle<Button> Button;
    Handle<Label> Text;
    std::vector<ButtonText> Texts;

    // Shows the text of that id alone; null if there is none.
    Label* ShowText(std::string_view id);
    static void Describe(MemberTable& table);
};

// Little things beside a button or on a reward: a film for a video, a price, a mark for what was taken.
enum class ExtraPanelType { Base, Ad, Taken, InApp };
constexpr auto EnumTable(ExtraPanelType) { return Utilities::OwnNames<ExtraPanelType>(); }

class ExtraPanelsViewComponent final : public Component {
public:
    struct ExtraPanelElement {
        ExtraPanelType Type = ExtraPanelType::Base;
        Handle<Node> Panel;
        static void Describe(MemberTable& table);
    };

    // Null if there is none of the type.
    Node* TryShowPanel(ExtraPanelType type);
    void HideAllPanels();
    static void Describe(MemberTable& table);

private:
    std::vector<ExtraPanelElement> _panels;
};

// One thing that can be won.
class RewardViewComponent final : public Component {
public:
    Handle<Image> Image;
    Handle<Label> Text;

    void SetData(Sprite sprite, std::string text);
    void Clear();
    void SetTaken(bool taken);
    static void Describe(MemberTable& table);
};

// Animators of offers are told what to show by a trigger, and are done in the state "finish_animation".
class AnimatorControllerBase {
public:
    // With setEnd it is shown as if it had been played already. An animator that doesn't stand on the screen is not
    // waited for, and one that never gets there not for long: players can do nothing meanwhile.
    static Task<> DoAnimator(Handle<Animator> animator, AnimatorParameter trigger, std::stop_token token,
                             bool setEnd = false);
};

} // namespace Corvanne::Core
