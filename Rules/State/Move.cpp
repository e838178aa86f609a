/*
 * Turns a move into text, its start first and X before Y.
 */
#include "Rules/State/Move.hpp"

#include <fmt/format.h>

namespace Corvanne::Gameplay {

std::string ToText(const Move& move)
{
    return fmt::format("{}:{} to {}:{}", move.From.X, move.From.Y, move.To.X, move.To.Y);
}

} // namespace Corvanne::Gameplay
