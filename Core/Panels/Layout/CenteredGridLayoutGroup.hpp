#pragma once

#include "Engine/Widgets/GridLayout.hpp"

namespace Corvanne::Core {

// A grid whose last line, when it is not full, is aligned by itself: in the middle under the others, for example.
class CenteredGridLayoutGroup final : public GridLayout {
public:
    void Arrange(Axis axis) override;
};

} // namespace Corvanne::Core
