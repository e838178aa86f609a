/*
 * Describes a step by its type name, a line break and, unless null, its final board.
 */
#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

std::string MergesStep::ToDiagnosticString() const
{
    return std::string(TypeName()) + "\n" + (Final ? Final->ToDiagnosticString() : "");
}

} // namespace Corvanne::Gameplay
