/*
 * Runs one bubble from its setup to its destruction. Setup fills it, fits it to the screen and
 * leaves it transparent; Show then animates it in, and Update counts its age until time or a tap
 * hides it. Showing and hiding drive the same progress value, so hiding sets out from wherever
 * showing has got to.
 */
#include "Modules/Common/BubbleHint/BubbleHintController.hpp"

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Time.hpp"
#include "Engine/Widgets/Layout.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BubbleHintController);

void BubbleHintController::Describe(MemberTable& table)
{
    using C = BubbleHintController;
    table.Member("CanvasGroup", &C::_canvasGroup).Required();
    table.Member("Body", &C::_body).Required();
    table.Member("ContentPointer", &C::_contentPointer).Required();
    table.Member("Button", &C::_button).Required();
    table.Member("HintText", &C::_hintText).Required();
    table.Member("HintSprite", &C::_hintSprite).Required();
    table.Member("ShowDuration", &C::_showDuration);
    table.Member("HideDuration", &C::_hideDuration);
    table.Member("ShowEase", &C::_showEase);
    table.Member("HideEase", &C::_hideEase);
}

void BubbleHintController::Setup(const BubbleHintModel& model)
{
    _model = model;
    _contentPointer->SetLocalPosition(model.Offset.Vector());
    _button->SetEnabled(model.IsTapable);
    UntilDestroyed() += _button->Clicked().Subscribe([this] {
        if (_age >= _model.MinShowTime)
            Hide();
    });
    ShowContent();
    // The place before any shift is kept, because each later fitting starts from it again;
    // otherwise the shifts would add up.
    _wishedX = _body->Rect().Position.x;
    CalculateScreenBorders();
    _canvasGroup->Alpha = 0;
}

void BubbleHintController::ShowContent()
{
    bool isText = _model.ContentType == HintContentType::Text;
    _hintText->GetNode().SetActive(isText);
    _hintSprite->GetNode().SetActive(!isText);
    if (isText) {
        _hintText->Text = _localizer->TranslateOrKeep(_model.Text);
        return;
    }
    _hintSprite->Sprite = Sprite(_model.SpriteGUID);
    if (_model.SpriteSize.IsZero())
        _hintSprite->SetNativeSize();
    else
        _hintSprite->GetNode().Rect().Size = _model.SpriteSize.Vector();
}

// What would stick out on a side is moved back.
void BubbleHintController::CalculateScreenBorders()
{
    _fittedSize = _lastSize = Screen::Size();
    _body->Rect().Position.x = _wishedX;
    Layout::Rebuild(GetNode());
    auto corners = _body->WorldCorners();
    auto camera = Camera::For(*_body);
    if (!camera)
        return;
    float left = camera->WorldToScreen(Vector3(corners[0], 0)).x,
          right = camera->WorldToScreen(Vector3(corners[2], 0)).x;
    // The shift in screen pixels: a left edge at -30 gives 30, a right edge at 1100 on a screen of
    // 1080 gives -20, and a bubble that fits gives 0. If both sides stick out, the left one
    // decides.
    float pixels = left < 0 ? -left : std::min(Screen::Size().x - right, 0.f);
    // Turns pixels into the body's own units: if 400 units cover 200 pixels, 30 pixels become 60
    // units. The condition also keeps zero out of the divisor.
    if (right > left)
        _body->Rect().Position.x += pixels * _body->LocalRect().width / (right - left);
}

void BubbleHintController::Update()
{
    // By now what the bubble points at has found its new place.
    if (_fittedSize != _lastSize)
        CalculateScreenBorders();
    // Stored after the comparison, so a new size is acted on one frame later.
    _lastSize = Screen::Size();
    _age += Time::Delta();
    if (_age >= _model.MaxShowTime)
        Hide();
}

void BubbleHintController::Hide()
{
    // Update calls this in each frame once the time is over, and only the first call may start the
    // tween.
    if (std::exchange(_isHiding, true))
        return;
    Animate(0, _hideDuration, _hideEase);
    _tween.OnComplete([this] { GetNode().Destroy(); });
}

void BubbleHintController::Animate(float progress, float seconds, Ease ease)
{
    _tween.Kill();
    _tween = Tweens::Value(_animationProgress, progress, seconds,
                           [this](float value) {
                               _animationProgress = value;
                               _body->SetLocalScale({value, value});
                               // An ease such as BackOut overshoots 1, which the scale may follow
                               // but the alpha may not.
                               _canvasGroup->Alpha = std::clamp(value, 0.f, 1.f);
                           })
                 .Ease(ease)
                 .Owner(*this);
}

} // namespace Corvanne::Pimbrel
