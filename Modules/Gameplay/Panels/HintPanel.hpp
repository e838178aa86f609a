#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Panel.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

// Two speech bubbles for short explanations, above and below the board. All that runs here ends when the panel hides.
class HintPanel final : public Core::Panel {
public:
    // Ends when the bubble has grown.
    Task<> ShowBubble(std::string text, bool bottom);
    Task<> ShowBubbleWithLocalization(std::string key, bool bottom);
    // The one that was shown last, if any.
    Task<> HideBubble();
    // After so many real seconds, and the panel with it.
    Task<> HideBubbleIn(float seconds);
    Task<> WaitWhile(std::function<bool()> condition);
    // Stops all of that where it stands.
    void Clear();

    Node& TopDescriptionBubble() const { return *_topDescriptionBubble; }
    Node& BottomDescriptionBubble() const { return *_bottomDescriptionBubble; }

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    Tween Scale(float size, Ease ease) const;

    Handle<Node> _topDescriptionBubble, _bottomDescriptionBubble, _currentDescriptionBubble;
    Handle<Label> _topDescriptionText, _bottomDescriptionText;
    std::stop_source _cancellation;
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
