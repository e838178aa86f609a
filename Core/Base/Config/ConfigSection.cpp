/*
 * The fallback name comes from the dynamic type, so each subclass answers with its own.
 */
#include "Core/Base/Config/ConfigSection.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Core {

std::string ConfigSection::Name() const { return TypeName(typeid(*this)); }

} // namespace Corvanne::Core
