#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <map>

namespace Corvanne::Core {

class DebugOrbiskProfile;

// The page of the campaign SDK: at which spots campaigns may come, and in what portions it sends its events. What was
// applied there is applied again at every start.
class OrbiskDebugEntry final : public Object, public IDebugEntry, public IInitializable, public IDisposable {
public:
    std::string Name() const override { return "Orbisk"; }
    float SortingWeight() const override { return 1; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

    void Initialize() override { Detach(ApplyAgain()); }
    void Dispose() override { _disposables.Dispose(); }

private:
    void DrawSpots(const char* title, std::map<std::string, bool>& spots);
    static void DrawPortions(Utilities::Prefs& prefs);
    Task<> ApplyAgain();

    Need<DebugOrbiskProfile> _profile{this};
    std::string _filter;
    Disposables _disposables;
};

} // namespace Corvanne::Core
