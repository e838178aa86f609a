#pragma once

#include "Core/App/Services/Service.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>

namespace Corvanne::Core {

// The game's navigator: goes to the place that a link names.
struct INavigatorInstruction {
    virtual void NavigateTo(const std::string& link) = 0;
    virtual ~INavigatorInstruction() = default;
};

// Carries navigation links from anywhere in the application to the game's navigator, if there is one.
class NavigationService final : public Service {
public:
    // Whoever wants to go somewhere asks for this shared object.
    class Request final : public Engine::Object {
    public:
        void NavigateTo(std::string link) { _onRequestNavigation.Publish(link); }
        const Engine::Subject<const std::string&>& OnRequestNavigation() const { return _onRequestNavigation; }

    private:
        Engine::Subject<const std::string&> _onRequestNavigation;
    };

    void Construct(Request& requests, INavigatorInstruction* navigatorInstruction);

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InitializeAsync(std::stop_token token) override;

private:
    Request* _requests = nullptr;
    INavigatorInstruction* _navigatorInstruction = nullptr;
};

} // namespace Corvanne::Core
