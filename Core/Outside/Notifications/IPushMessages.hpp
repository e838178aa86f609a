#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>

namespace Corvanne::Core {

// The outside service that sends messages to players from afar. They are shown only while the player is elsewhere.
struct IPushMessages {
    virtual void Start(const std::string& applicationId, bool isVerbose) = 0;
    // The player has tapped one. It carries the link to where it leads, which may be empty.
    virtual const Subject<const std::string&>& OnClicked() const = 0;
    virtual ~IPushMessages() = default;
};

// Nobody sends anything to a desktop.
class SilentPushMessages final : public Object, public IPushMessages {
public:
    void Start(const std::string&, bool) override {}
    const Subject<const std::string&>& OnClicked() const override { return _clicked; }

private:
    Subject<const std::string&> _clicked;
};

} // namespace Corvanne::Core
