/*
 * Turns a click on a node's text into the id of the link at or near the pointer, publishes the id
 * and, if the component is set to, opens it as an address. The search takes screen points through
 * the node's camera into the text's own space; without a camera or a link nothing is published.
 */
#include "SceneUtilities/HyperlinkOpener.hpp"

#include "Engine/Application.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"
#include "Engine/Math/Angle.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Web.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(HyperlinkOpener);

namespace {

constexpr float FingerRadius = 50; // pixels
constexpr int DegreesBetweenTries = 18;

} // namespace

void HyperlinkOpener::Describe(MemberTable& table) { table.Member("AlwaysOpenURL", &HyperlinkOpener::AlwaysOpenURL); }

void HyperlinkOpener::OnPointerClick(PointerEvent&)
{
    auto link = LinkUnderPointer();
    if (link.empty())
        return;
    bool open = AlwaysOpenURL; // a handler may destroy this component
    auto place = Place();
    _linkClicked.Publish(link);
    if (open && Web::IsPageOrMail(link))
        Application::OpenAddress(link);
    else if (open)
        Log::Error(place + " leads to no page: \"" + link + "\"");
}

std::string HyperlinkOpener::LinkUnderPointer() const
{
    auto camera = Camera::For(GetNode());
    if (!camera)
        return {};
    auto& text = Require<Label>();
    auto toLocal = GetNode().WorldMatrix().Inverse();
    auto linkAt = [&](Vector2 screen) { return text.LinkAt(toLocal.Apply(camera->ScreenToWorld(screen).Flat())); };
    auto pointer = EventSystem::PrimaryPosition();
    auto link = linkAt(pointer);
    // The exact spot is tried first. If it hits nothing, up to 360 / 18 = 20 points on a circle of
    // 50 pixels around it follow, and the first hit ends the search.
    for (int degrees = 0; link.empty() && degrees < 360; degrees += DegreesBetweenTries) {
        auto angle = Radians(static_cast<float>(degrees));
        link = linkAt(pointer + Vector2{std::cos(angle), std::sin(angle)} * FingerRadius);
    }
    return link;
}

} // namespace Corvanne::Utilities
