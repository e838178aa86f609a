#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <functional>

namespace Corvanne {

// Every page of the debug windows, in the order in which they came. GuiPass draws them.
class GuiPages {
public:
    [[nodiscard]] static Subscription Add(IGuiRenderable& page);
    static bool IsEmpty();
    // Pages may come and go meanwhile.
    static void Each(const std::function<void(IGuiRenderable&)>& call);
};

} // namespace Corvanne
