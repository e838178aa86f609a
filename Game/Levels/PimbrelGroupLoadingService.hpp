#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"

#include <functional>
#include <optional>
#include <string>
#include <utility>

namespace Corvanne::Core {
class CommonConfig;
class CommonProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class LevelProvider;
class PimbrelGroupsProviderService;

enum class CompareWithServerResult { Identical, Updated, Failed };
enum class WebRequestResult { Success, Failed };

// Reads which levels make up which order of a pack, and puts levels that no order lists yet into new orders.
class PimbrelGroupLoadingService final : public Core::Service {
public:
    using ModesType = Gameplay::ModesType;
    using LevelsGroupsData = Gameplay::LevelsGroupsData;
    using ComparedGroups = std::pair<LevelsGroupsData, CompareWithServerResult>;

    static constexpr std::string_view LevelsGroupPattern = "{0}_levels_groups"; // with the pack's tag
    static constexpr int DefaultRange = 3;                                      // levels of a new order

    // Told with the pack's tag.
    const Subject<std::string, LevelsGroupsData>& OnUpdateLevelsGroups() const { return _onUpdate; }

    // Does nothing for a mode whose orders are known.
    void LoadGroup(ModesType mode);
    std::pair<bool, LevelsGroupsData> TryLoadLevelsGroupFile(ModesType mode);
    // Adds orders up to the pack's last level.
    void OnCompareFailed(LevelsGroupsData& groups, const std::string& tag, bool writeFile);
    void OnCompareUpdated(const LevelsGroupsData& groups, const std::string& tag);
    // Throws when there is no copy that can be read.
    LevelsGroupsData GetLocalLevelsGroupsData(const std::string& tag) const;

    // Asks the packs' address for newer orders of every pack.
    void DownloadPreProcessor();
    Task<> CompareWithServer(std::string tag, std::function<void(ComparedGroups, std::string tag)> callback);
    void CompareWithServerPostProcessor(ComparedGroups compared, const std::string& tag);
    Task<std::pair<std::optional<std::string>, WebRequestResult>> DownloadDataAsync(std::string address,
                                                                                    std::stop_token token);

    std::string LogTag() const override { return "LevelsGroupLoading"; }

protected:
    void Terminate() override;

private:
    Core::Ready<PimbrelGroupsProviderService> _groups{this};
    Need<LevelProvider> _provider{this};
    Need<Core::CommonConfig> _config{this};
    Need<Core::CommonProfile> _profile{this};
    Subject<std::string, LevelsGroupsData> _onUpdate;
    std::stop_source _cancellation;
};

} // namespace Corvanne::Pimbrel
