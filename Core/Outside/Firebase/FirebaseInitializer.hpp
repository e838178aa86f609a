#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Firebase/IFirebase.hpp"

namespace Corvanne::Core {

struct ILoadingView;

// Makes sure that the platform can be used. It is ready in every case; the status tells how it went.
class FirebaseInitializer final : public Service {
public:
    static constexpr double TimeLimit = 10; // seconds; the start of the game waits

    FirebaseStatus DependencyStatus() const { return _status; }
    std::string LogTag() const override { return "Firebase"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    FirebaseStatus _status = FirebaseStatus::UnavailableDisabled;
    Need<IFirebase> _firebase{this};
    After<ILoadingView> _after{this};
};

} // namespace Corvanne::Core
