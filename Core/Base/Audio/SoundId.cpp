/*
 * Splits a dotted sound id into category and name.
 */
#include "Core/Base/Audio/SoundId.hpp"

#include <stdexcept>

namespace Corvanne::Core {

SoundId::SoundId(std::string_view fullId)
{
    auto dot = fullId.find('.');
    if (dot == std::string_view::npos)
        throw std::out_of_range("A sound is named \"Category.Name\", not \"" + std::string(fullId) + "\"");
    Category = fullId.substr(0, dot);
    // "A.B.C" gives "B"; without a second dot the count runs past the end and substr cuts it.
    Name = fullId.substr(dot + 1, fullId.find('.', dot + 1) - dot - 1);
}

} // namespace Corvanne::Core
