/*
 * Hands each requested link to the navigator at once; a link that comes while no navigator is set
 * is dropped, not kept.
 */
#include "Core/Base/Modules/NavigationService.hpp"

#include "Core/Base/Config/ConfigService.hpp"

namespace Corvanne::Core {

Task<> NavigationService::InitializeAsync(std::stop_token)
{
    AddDisposer(_requests->OnRequestNavigation().Subscribe([this](const std::string& link) {
        if (_navigatorInstruction)
            _navigatorInstruction->NavigateTo(link);
    }));
    return FinishedTask();
}

} // namespace Corvanne::Core
