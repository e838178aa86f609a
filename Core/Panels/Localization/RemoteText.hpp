#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

// Fills a text that came from outside the game, such as "for {0}". One that can't be filled stays as it is.
inline std::string FillRemoteText(const ILocalizer& localizer, const std::string& format,
                                  const TextArguments& arguments)
{
    try {
        return localizer.PluralFormat(format, arguments);
    } catch (const std::exception& problem) {
        Log::Error(problem.what());
        return format;
    }
}

} // namespace Corvanne::Core
