#pragma once

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// A text in another encoding: Recode(text, "UTF-8", "UTF-16LE"). Throws std::invalid_argument for a text that is not in
// the encoding it should be in.
std::string Recode(std::string_view text, const char* from, const char* to);

} // namespace Corvanne::Utilities
