#pragma once

#include "Core/App/Services/Service.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"
#include "Scripts/Gameplay/Levels/LevelsGroupsData.hpp"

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

    void Construct(PimbrelGroupsProviderService& groups, LevelProvider& provider, Core::CommonConfig& config,
                   Core::CommonProfile& profile);

    // Told with the pack's tag.
    const Engine::Subject<std::string, LevelsGroupsData>& OnUpdateLevelsGroups() const { return _onUpdate; }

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
    Engine::Task<> CompareWithServer(std::string tag, std::function<void(ComparedGroups, std::string tag)> callback);
    void CompareWithServerPostProcessor(ComparedGroups compared, const std::string& tag);
    Engine::Task<std::pair<std::optional<std::string>, WebRequestResult>> DownloadDataAsync(std::string address,
                                                                                            std::stop_token token);

    std::string LogTag() const override { return "LevelsGroupLoading"; }

protected:
    std::vector<Core::RequireService> Requirements() const override;
    void Terminate() override;

private:
    PimbrelGroupsProviderService* _groups = nullptr;
    LevelProvider* _provider = nullptr;
    Core::CommonConfig* _config = nullptr;
    Core::CommonProfile* _profile = nullptr;
    Engine::Subject<std::string, LevelsGroupsData> _onUpdate;
    std::stop_source _cancellation;
};

} // namespace Corvanne::Pimbrel
