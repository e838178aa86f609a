#pragma once

#include "Engine/Render/Canvas.hpp"
#include "SceneUtilities/CanvasSafeArea.hpp"

namespace Corvanne::Orbisk {

struct PresenterSettings;

// The canvas, above everything else, on which the SDK shows what it loads.
class OrbiskPresenter final : public Component {
public:
    static OrbiskPresenter& Create(Node& parent, const PresenterSettings& settings);

    Corvanne::Canvas& Canvas() const { return Require<Corvanne::Canvas>(); }
    // Looks anew for what has to stay off camera holes.
    void RecalculateSafeArea() { Require<Utilities::CanvasSafeArea>().RecalculateAll(); }
};

} // namespace Corvanne::Orbisk
