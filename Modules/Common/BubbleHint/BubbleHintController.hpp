#pragma once

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Modules/Common/BubbleHint/BubbleHintModel.hpp"

namespace Corvanne::Core {
struct ILocalizer;
}

namespace Corvanne::Pimbrel {

// A speech bubble beside something on the screen. It stays within the screen, goes after a while or with a tap, and is
// gone then.
class BubbleHintController final : public Component {
public:
    void Setup(const BubbleHintModel& model);
    void Show() { Animate(1, _showDuration, _showEase); }
    void Hide();
    const Subject<>& Tapped() const { return _button->Clicked(); }

    void Update() override;
    static void Describe(MemberTable& table);

private:
    void ShowContent();
    void CalculateScreenBorders();
    void Animate(float progress, float seconds, Ease ease);

    Handle<CanvasGroup> _canvasGroup;
    Handle<Node> _body, _contentPointer;
    Handle<Button> _button;
    Handle<Label> _hintText;
    Handle<Image> _hintSprite;
    float _showDuration = 0.3f, _hideDuration = 0.2f;
    Ease _showEase = Ease::BackOut, _hideEase = Ease::QuadIn;
    BubbleHintModel _model;
    float _animationProgress = 0, _age = 0;
    Vector2 _fittedSize, _lastSize; // of the screen: when the bubble was fitted, and in the last frame
    float _wishedX = 0;             // of the body
    bool _isHiding = false;
    Tween _tween;
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
