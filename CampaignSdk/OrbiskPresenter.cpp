/*
 * Builds the SDK's canvas on a child node of the given parent, scaled and sorted by the settings;
 * the presenter comes last, when the Canvas and CanvasSafeArea that its methods require are there.
 */
#include "CampaignSdk/OrbiskPresenter.hpp"

#include "CampaignSdk/OrbiskConfig.hpp"

namespace Corvanne::Orbisk {

SCENE_COMPONENT(OrbiskPresenter);

OrbiskPresenter& OrbiskPresenter::Create(Node& parent, const PresenterSettings& settings)
{
    auto& node = parent.AddChild("OrbiskPresenter");
    auto& canvas = node.Add<Corvanne::Canvas>();
    canvas.SortingOrder = settings.SortingOrder;
    canvas.ReferenceResolution = settings.ReferenceResolution;
    canvas.Match = ScreenMatch::WidthOrHeight;
    canvas.MatchHeight = settings.MatchWidthOrHeight;
    node.Add<Utilities::CanvasSafeArea>();
    return node.Add<OrbiskPresenter>();
}

} // namespace Corvanne::Orbisk
