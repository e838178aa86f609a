#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>

namespace Corvanne::Core {

class ConfigService;

// The game's navigator: goes to the place that a link names.
struct INavigatorInstruction {
    virtual void NavigateTo(const std::string& link) = 0;
    virtual ~INavigatorInstruction() = default;
};

// Carries navigation links from anywhere in the application to the game's navigator, if there is one.
class NavigationService final : public Service {
public:
    // Whoever wants to go somewhere asks for this shared object.
    class Request final : public Object {
    public:
        void NavigateTo(std::string link) { _onRequestNavigation.Publish(link); }
        const Subject<const std::string&>& OnRequestNavigation() const { return _onRequestNavigation; }

    private:
        Subject<const std::string&> _onRequestNavigation;
    };

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<Request> _requests{this};
    Need<INavigatorInstruction*> _navigatorInstruction{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
