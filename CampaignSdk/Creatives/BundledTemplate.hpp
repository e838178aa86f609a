#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Orbisk {

// Marks the top of a bundle that the game puts into a screen of its own.
class BundledTemplate final : public Component {};

} // namespace Corvanne::Orbisk
