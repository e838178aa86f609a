#pragma once

#include "Core/Base/Profile/ProfileStates.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

#include <array>

namespace Corvanne::Core {

class CommonProfile;

// Measures frames, memory and loudness, and shows in a corner of the screen what the player's profile asks for: a
// curve, a number, or nothing.
class PerformanceMonitor final : public Object, public ITickable, public IGuiRenderable {
public:
    int CurrentFps() const;

    void Tick() override;
    void GuiRender() override;

private:
    // The last values, oldest first.
    class Curve {
    public:
        void Add(float value);
        float Last() const { return _values.back(); }
        float Mean() const;
        void Draw(OverlayModuleState state, const char* label, const std::string& text, float highest) const;

    private:
        std::array<float, 120> _values{};
    };
    bool IsSeen() const;

    Need<CommonProfile> _profile{this};
    Curve _frames, _memory, _loudness; // milliseconds, megabytes, 0 to 1
    double _measuredAt = -1;
};

} // namespace Corvanne::Core
