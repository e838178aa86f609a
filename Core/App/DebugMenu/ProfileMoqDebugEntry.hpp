#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Core/Base/Profile/IProfileMoqSaveLoadHandler.hpp"
#include "Core/Base/Profile/ProfileMoqRepository.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

// The page on which a tester keeps the player's profile under a name, and returns to it later. The game ends when a
// profile has been brought back; the next start reads it.
class ProfileMoqDebugEntry final : public Object, public IDebugEntry {
public:
    ProfileMoqDebugEntry();

    std::string Name() const override { return "Profile Moq"; }
    float SortingWeight() const override { return 10; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    void Construct() override;
    DebugEntryResult DrawNames();
    void Save();
    // The list is read from the disk only when it may have changed.
    void Search() { _names = _repository.SearchMoq(_searched); }

    Need<Container> _container{this};
    Need<IProfileMoqSaveLoadHandler*> _boundHandler{this};
    std::shared_ptr<Object> _ownHandler;
    IProfileMoqSaveLoadHandler* _handler = nullptr;
    ProfileMoqRepository _repository;
    std::optional<std::vector<std::string>> _names;
    std::string _searched, _saveName;
};

} // namespace Corvanne::Core
