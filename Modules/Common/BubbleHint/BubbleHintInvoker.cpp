/*
 * Waits for the player to be idle and then spawns a bubble from a template. LoadModel may first
 * replace the settings with a remote JSON value; after that Update adds up idle seconds and calls
 * ShowBubbleHint, which counts the opening, sets the bubble up and shows it.
 */
#include "Modules/Common/BubbleHint/BubbleHintInvoker.hpp"

#include "CampaignSdk/LocalServer/KnownFeature.hpp"
#include "Core/Base/Config/IRemoteConfig.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Modules/Common/BubbleHint/BubbleHintController.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BubbleHintInvoker);

namespace {

// As the home screen calls it.
const Orbisk::KnownFeature Hint("chest_hint", [](const Utilities::Json& json, Utilities::JsonReader& reader) {
    BubbleHintModel model;
    reader.Read(json, model);
});

} // namespace

void BubbleHintInvoker::Describe(MemberTable& table)
{
    table.Member("RemoteKey", &BubbleHintInvoker::_remoteKey);
    table.Member("Model", &BubbleHintInvoker::_model);
}

// A value with a mistake counts as none.
void BubbleHintInvoker::LoadModel()
{
    std::string text;
    if (_remoteKey.empty() || !_remoteConfig || !_remoteConfig->TryGetValue(_remoteKey, text))
        return;
    try {
        Utilities::JsonReader reader(_remoteKey, {.refuseUnknownKeys = true});
        // Read into a fresh model that is assigned only at the end, so a failure halfway leaves
        // the present settings whole.
        BubbleHintModel model;
        reader.Read(Utilities::Json::parse(text), model);
        _model = model;
    } catch (const std::exception&) {
    }
}

void BubbleHintInvoker::Update()
{
    bool isIdle = !_bubble && !EventSystem::PrimaryIsHeld();
    _idleTime = isIdle ? _idleTime + Time::Delta() : 0;
    // With a limit of 3 this passes for counts 0, 1 and 2. The first opening waits for
    // ShowTimeout, the later ones for ShowTimeStep.
    if (_openCount < _model.ShowLimit && _idleTime >= (_openCount == 0 ? _model.ShowTimeout : _model.ShowTimeStep))
        ShowBubbleHint();
}

void BubbleHintInvoker::ShowBubbleHint()
{
    ++_openCount;
    auto& node =
        Templates::Spawn(_panelsConfig->BubbleHintController.RuntimeKey(), &GetNode(), Container::Of(*this).get());
    _bubble = node.Require<BubbleHintController>();
    UntilDestroyed() += _bubble->Tapped().Subscribe([this] { Detach(_events->BubbleTap()); });
    // Setup sets the alpha to 0 and Show animates it from there, so the order matters.
    _bubble->Setup(_model);
    _bubble->Show();
}

} // namespace Corvanne::Pimbrel
