#pragma once

#include "Engine/Widgets/LayoutElement.hpp"

namespace Corvanne::Core {

// Makes a header higher by the screen's safe margin.
class HeaderSafeAreaFitter final : public LayoutElement {
public:
    void Started() override;
};

} // namespace Corvanne::Core
