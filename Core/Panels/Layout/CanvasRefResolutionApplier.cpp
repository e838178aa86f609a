/*
 * Sets the reference resolution of the canvas beside the component once the configuration has
 * loaded. Construct starts a detached task that waits for the load and then picks one of four
 * configured resolutions, by tablet or phone and by popup or screen.
 */
#include "Core/Panels/Layout/CanvasRefResolutionApplier.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Canvas.hpp"
#include "SceneUtilities/DeviceTypeChecker.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CanvasRefResolutionApplier);

void CanvasRefResolutionApplier::Describe(MemberTable& table)
{
    table.Member("Type", &CanvasRefResolutionApplier::_type);
}

void CanvasRefResolutionApplier::Construct() { Detach(ApplyWhenLoaded(_configService->LoadAwaiter())); }

Task<> CanvasRefResolutionApplier::ApplyWhenLoaded(Task<> loaded)
{
    // The values in _commonConfig are read only after this wait. The token ties the wait to the
    // component's life.
    co_await WaitFor(loaded, DestroyToken());
    auto& config = *_commonConfig;
    bool isPopup = _type == CanvasType::Popup;
    Require<Canvas>().ReferenceResolution = Utilities::DeviceTypeChecker::IsTablet()
                                                ? isPopup ? config.TabPopupCanvasRes : config.TabScreenCanvasRes
                                            : isPopup ? config.PhonePopupCanvasRes
                                                      : config.PhoneScreenCanvasRes;
}

} // namespace Corvanne::Core
