#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

// One goal of a level: what, and how many.
class GoalContainer final : public Component {
public:
    void Setup(Sprite icon, int count)
    {
        _countText->Text = std::to_string(count);
        _iconImage->Sprite = std::move(icon);
    }
    static void Describe(MemberTable& table);

private:
    Handle<Label> _countText;
    Handle<Image> _iconImage;
};

} // namespace Corvanne::Pimbrel
