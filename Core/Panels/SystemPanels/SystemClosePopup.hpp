#pragma once

#include "Core/Panels/Panel.hpp"

namespace Corvanne::Core {

// Lets the Back key close the panel beside it from the moment it exists until it starts hiding.
class SystemClosePopup final : public Component {
public:
    void Construct() override;

private:
    Need<IPlatformNavigationStack> _navigationStack{this};
};

} // namespace Corvanne::Core
