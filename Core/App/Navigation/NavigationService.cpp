/*
 * Passes each requested link on to the navigator, listening from initialisation, which comes after
 * the config service has loaded.
 */
#include "Core/App/Navigation/NavigationService.hpp"

#include "Core/App/Config/ConfigService.hpp"

namespace Corvanne::Core {

void NavigationService::Construct(Request& requests, INavigatorInstruction* navigatorInstruction)
{
    _requests = &requests;
    _navigatorInstruction = navigatorInstruction;
}

std::vector<RequireService> NavigationService::Requirements() const { return {Requires<ConfigService>()}; }

Engine::Task<> NavigationService::InitializeAsync(std::stop_token)
{
    AddDisposer(_requests->OnRequestNavigation().Subscribe([this](const std::string& link) {
        // The navigator is optional: without one the link is dropped, neither kept for later nor
        // reported.
        if (_navigatorInstruction)
            _navigatorInstruction->NavigateTo(link);
    }));
    return Engine::FinishedTask();
}

} // namespace Corvanne::Core
