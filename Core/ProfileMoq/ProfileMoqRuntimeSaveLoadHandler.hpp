#pragma once

#include "Core/App/Profile/ProfileService.hpp"
#include "Core/ProfileMoq/IProfileMoqSaveLoadHandler.hpp"
#include "Engine/Flows/Aside.hpp"

namespace Corvanne::Core {

// A snapshot holds what the player has now, and a restored one is never overwritten by the process that restored it.
class ProfileMoqRuntimeSaveLoadHandler final : public Engine::Object, public IProfileMoqSaveLoadHandler {
public:
    void Construct(ProfileService& profileService) { _profileService = &profileService; }

    void BeforeSave(std::string_view) override { _profileService->SaveAll(true); }
    void BeforeLoad(std::string_view) override
    {
        _profileService->IsSaveAllowed = false;
        Engine::Aside::Finish(); // what is being written must not come after the restored files
    }
    void AfterLoadComplete(std::string_view) override {}

private:
    ProfileService* _profileService = nullptr;
};

} // namespace Corvanne::Core
