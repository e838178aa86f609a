#pragma once

#include "Core/Base/Modules/NavigationService.hpp"
#include "Engine/Container/Roles.hpp"

#include <optional>

namespace Corvanne::Pimbrel {

class LaunchSourceHelper;

// Where a link leads.
struct LinkTarget {
    enum class Place { Home, DailyChallenge, Spot };
    Place Place = Place::Home;
    std::string Link; // as it came
    std::string Spot; // of a campaign

    bool operator==(const LinkTarget&) const = default;
};

// Each module goes there in its own way.
struct INavigationProvider {
    virtual void GoTo(const LinkTarget& target) = 0;
    virtual ~INavigationProvider() = default;
};

// Reads links, from inside the game and from outside, and has the running module go where they lead.
class LinkNavigatorInstruction final : public Object,
                                       public Core::INavigatorInstruction,
                                       public IInitializable,
                                       public IDisposable {
public:
    // None for a link that leads nowhere. Links from inside lead home if nothing else.
    static std::optional<LinkTarget> Read(const std::string& link, bool isInternal);

    void NavigateTo(const std::string& link) override { NavigateTo(link, true); }
    void NavigateTo(const std::string& link, bool isInternal);
    // Goes where the link that brought the player leads. Between two modules it waits.
    void TryProcessDeepLink();

    // Until the handle is released. The last one counts.
    [[nodiscard]] Subscription Use(INavigationProvider& provider);

    void Initialize() override;
    void Dispose() override { _links.Dispose(); }

private:
    INavigationProvider* _provider = nullptr;
    Subscription _links;
    Need<LaunchSourceHelper> _launchSourceHelper{this};
};

} // namespace Corvanne::Pimbrel
