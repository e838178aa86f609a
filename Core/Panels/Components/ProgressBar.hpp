#pragma once

#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// A bar that fills from the left, with a text on it.
class ProgressBar final : public Component {
public:
    Handle<Node> Fill; // its parent is as long as the full bar
    Handle<Label> Text;

    float Share() const { return _share; }
    void Show(float share); // from 0 to 1
    // "2 / 3"
    void Show(int done, int goal);

    void LateUpdate() override { Fit(); }
    static void Describe(MemberTable& table);

private:
    void Fit();
    float _share = 0;
};

} // namespace Corvanne::Core
