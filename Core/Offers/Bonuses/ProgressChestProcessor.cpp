/*
 * Keeps the chest's points and grade in the profile, and reads the chests themselves from the
 * remote configuration. AddProgress adds a point up to the capacity. Once the chest is full,
 * ClaimIfPossible waits for the bar to catch up, which it sees in ProgressChestLastPoints, and
 * requests the campaign. ModifyProducts pays the chest's items into the products, and OnClaimed
 * moves on to the next grade and empties the chest.
 */
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

namespace {

constexpr double LongestWaitForBar = 3; // the screen may have none

// Null stands for no fault. LoadModels drops a chest of capacity 0 or less by the same bound.
const char* FindFaultOfChest(const ProgressChestModel& chest)
{
    return chest.Capacity > 0 ? nullptr : "a chest takes some boards";
}

const Orbisk::KnownFeature ChestsConfig(ProgressChestProcessor::ConfigFeatureId,
                                        [](const Utilities::Json& json, Utilities::JsonReader& reader) {
                                            std::vector<ProgressChestModel> chests;
                                            if (Orbisk::KnownFeature::Read(json, chests, reader))
                                                CheckGifts(json, chests, reader, FindFaultOfChest);
                                        });

} // namespace

void ProgressChestModel::Describe(Utilities::MemberTable& table)
{
    table.Member("progress_chest_grade", &ProgressChestModel::Grade);
    table.Member("progress_chest_capacity", &ProgressChestModel::Capacity);
    table.Member("items", &ProgressChestModel::Items);
}

ProgressChestProcessor::ProgressChestProcessor() : BonusProcessor(PanelIds::ProgressChest) {}

std::vector<ProgressChestModel> ProgressChestProcessor::LoadModels() const
{
    std::string text;
    std::vector<ProgressChestModel> models;
    if (auto remote = _remoteConfig->Implementation(); remote && remote->TryGetValue(ConfigFeatureId, text))
        _jsonSerializer->TryDeserialize(text, models);
    // With a capacity of 0 an empty chest would count as full, and the bar would divide by zero.
    std::erase_if(models, [](auto& model) { return model.Capacity <= 0; });
    return models;
}

const ProgressChestModel* ProgressChestProcessor::GetCurrentModel()
{
    // An empty result isn't kept as an answer: the next call tries again, so a configuration that
    // arrives late is still found.
    if (_models.empty())
        _models = LoadModels();
    if (_models.empty())
        return nullptr;
    // A grade without a chest of its own gets the last one: with grades 0, 1 and 2, a profile at 3
    // gets the chest of grade 2. The pointer leads into _models, so don't hold it across
    // ModifyProducts, which may replace the list.
    auto model = std::ranges::find(_models, _commonProfile->ProgressChestGrade.Value(), &ProgressChestModel::Grade);
    return model == _models.end() ? &_models.back() : &*model;
}

int ProgressChestProcessor::Points()
{
    auto model = GetCurrentModel();
    // With 12 points stored and a capacity of 10 this gives 10, which is why IsAvailable can test
    // for equality. Without a chest it gives 0.
    return std::clamp(_commonProfile->ProgressChestPoints.Value(), 0, model ? model->Capacity : 0);
}

void ProgressChestProcessor::AddProgress()
{
    if (auto model = GetCurrentModel())
        _commonProfile->ProgressChestPoints = std::min(Points() + 1, model->Capacity);
}

bool ProgressChestProcessor::IsAvailable()
{
    auto model = GetCurrentModel();
    return model && Points() == model->Capacity;
}

Task<> ProgressChestProcessor::ClaimIfPossible(std::stop_token token)
{
    if (!IsAvailable())
        co_return;
    {
        auto block = Utilities::InputUtility::DisableEventSystem();
        auto latest = Time::UnscaledNow() + LongestWaitForBar;
        auto isBarFull = [=, this] { return _commonProfile->ProgressChestLastPoints >= Points(); };
        // A bar that never catches up holds the claim for three seconds at most.
        if (!co_await TryWaitUntil([=] { return isBarFull() || Time::UnscaledNow() > latest; }, token))
            co_return;
        // After a timeout the stored value is still behind, so it is brought level here.
        _commonProfile->ProgressChestLastPoints = Points();
    }
    co_await _quellonService->RequestCampaign("progress_chest");
}

// Its makers may have changed the chest since the last one.
void ProgressChestProcessor::ModifyProducts(Orbisk::ProductList& products)
{
    // A load that brings nothing keeps the present list.
    if (auto models = LoadModels(); !models.empty())
        _models = std::move(models);
    if (auto model = GetCurrentModel())
        PayItems(products, model->Items);
}

void ProgressChestProcessor::PreprocessShow() { _analytics->LogEvent(ProgressChestEvent()); }

void ProgressChestProcessor::OnClaimed()
{
    if (!GetCurrentModel())
        return;
    // With three chests the grade stops at 3. It is changed before the points, so whoever listens
    // to the points already finds the new chest.
    _commonProfile->ProgressChestGrade =
        std::clamp(_commonProfile->ProgressChestGrade + 1, 0, static_cast<int>(_models.size()));
    _commonProfile->ProgressChestPoints = 0;
    _commonProfile->ProgressChestLastPoints = 0;
}

} // namespace Corvanne::Core
