#pragma once

#include "Core/Base/Profile/IProfileMoqSaveLoadHandler.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Flows/Aside.hpp"

namespace Corvanne::Core {

// A snapshot holds what the player has now, and a restored one is never overwritten by the process that restored it.
class ProfileMoqRuntimeSaveLoadHandler final : public Object, public IProfileMoqSaveLoadHandler {
public:
    void BeforeSave(std::string_view) override { _profileService->SaveAll(true); }
    void BeforeLoad(std::string_view) override
    {
        _profileService->IsSaveAllowed = false;
        Aside::Finish(Aside::Thread::Saving); // what is being written must not come after the restored files
    }
    void AfterLoadComplete(std::string_view) override {}

private:
    Need<ProfileService> _profileService{this};
};

} // namespace Corvanne::Core
