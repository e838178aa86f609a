#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// An icon on its way to a counter, worth so much of what the counter counts.
class RefillObject : public Component {
public:
    int CountValue = 0;

    void ShowIcon(Sprite icon) { _icon->Sprite = std::move(icon); }
    void ShowCounter(bool isShown);

    static void Describe(MemberTable& table);

protected:
    Handle<Image> _icon;
    Handle<Label> _counter;
};

} // namespace Corvanne::Core
