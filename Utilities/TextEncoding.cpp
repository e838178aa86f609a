/*
 * Converts a whole text with a single iconv call into a buffer sized beforehand, then trims the
 * buffer to what was written.
 */
#include "Utilities/TextEncoding.hpp"

#include <iconv.h>
#include <stdexcept>

namespace Corvanne::Utilities {

std::string Recode(std::string_view text, const char* from, const char* to)
{
    auto converter = iconv_open(to, from);
    std::string recoded(text.size() * 2, '\0');
    auto source = const_cast<char*>(text.data());
    auto target = recoded.data();
    auto sourceLeft = text.size(), targetLeft = recoded.size();
    auto result = iconv(converter, &source, &sourceLeft, &target, &targetLeft);
    iconv_close(converter);
    if (result == static_cast<std::size_t>(-1))
        throw std::invalid_argument(std::string("The text is not ") + from);
    // iconv lowers targetLeft by the bytes it writes, so what is left of it is the unused tail.
    recoded.resize(recoded.size() - targetLeft);
    return recoded;
}

} // namespace Corvanne::Utilities
