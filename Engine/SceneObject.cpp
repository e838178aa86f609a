/*
 * Throws the error for a Handle that is used while empty, naming the class it points to.
 */
#include "Engine/SceneObject.hpp"

#include "Engine/Container/Container.hpp"
#include "Engine/Log.hpp"

#include <stdexcept>

namespace Corvanne {

void FailEmptyHandle(const std::type_info& pointer)
{
    throw std::logic_error("There is no " + TypeName(ClassPointedTo(pointer)) + " here: it is gone, or was never set");
}

} // namespace Corvanne
