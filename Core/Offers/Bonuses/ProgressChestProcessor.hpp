#pragma once

#include "Core/Offers/Bonuses/BonusProcessor.hpp"
#include "Engine/Container/Need.hpp"

#include <optional>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class IJsonSerializer;
class QuellonService;
class RemoteConfigService;

// One chest: how many points fill it, and what is in it.
struct ProgressChestModel {
    int Grade = 0;
    int Capacity = 0;
    std::vector<ItemModel> Items;
    static void Describe(Utilities::MemberTable& table);
};

// The chest that fills with won boards. Once it is full the player opens it, and the next one takes its place.
class ProgressChestProcessor final : public BonusProcessor {
public:
    static constexpr char ConfigFeatureId[] = "progress_chest_config";

    ProgressChestProcessor();

    // The present chest; null while there is no configuration.
    const ProgressChestModel* GetCurrentModel();
    // What is in it already; never more than it holds.
    int Points();
    void AddProgress();
    // Lets the player open a full chest, once its bar has shown that it is full.
    Task<> ClaimIfPossible(std::stop_token token = {});

    bool IsAvailable() override;
    void ModifyProducts(Orbisk::ProductList& products) override;
    void PreprocessShow() override;

protected:
    void OnClaimed() override;

private:
    std::vector<ProgressChestModel> LoadModels() const;

    std::vector<ProgressChestModel> _models;
    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _commonProfile{this};
    Need<IJsonSerializer> _jsonSerializer{this};
    Need<QuellonService> _quellonService{this};
    Need<RemoteConfigService> _remoteConfig{this};
};

} // namespace Corvanne::Core
