/*
 * Turns a remote setting into the chests of a month and finds out which of them is due. The list
 * is read when first needed, kept sorted by capacity and split into groups that take turns by
 * month; the profile's grade then picks the chest within the group. A claim starts in
 * GetGiftIfAvailable, which waits for the chest bar and the session before it raises the event.
 * PreprocessShow must run before OnClaimed, because it notes the month in which the claim is
 * booked.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"

#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/InputUtility.hpp"

#include <map>
#include <set>

namespace Corvanne::Core {

using Utilities::DateTime;

namespace {

constexpr char ConfigFeatureId[] = "daily_challenge_config";
constexpr double BarSeconds = 4; // how long a bar may take to show the last days
constexpr int ChestPlaces = 3;   // in the calendar

const Orbisk::KnownFeature CalendarConfig(ConfigFeatureId, [](const Utilities::Json& json,
                                                              Utilities::JsonReader& reader) {
    std::vector<DailyChallengeModel> chests;
    if (!Orbisk::KnownFeature::Read(json, chests, reader))
        return;
    std::set<int> groups;
    for (auto& chest : chests)
        groups.insert(chest.Month);
    CheckGifts(json, chests, reader, [&](auto& chest) {
        if (chest.Capacity <= 0)
            return "a chest takes some days";
        // A single group may have any number, since GetModels then returns it whole. Several are
        // picked by remainder, so a gap would leave some months without chests: groups 0 and 2
        // make two groups, and 2 is refused.
        if (groups.size() > 1 && (chest.Month < 0 || chest.Month >= std::ssize(groups)))
            return "the months are numbered from 0, without a gap";
        // Counts the chests of the same group that stand before this one, so the fourth is the
        // first to be refused.
        bool isFull =
            std::ranges::count(chests.data(), &chest, chest.Month, &DailyChallengeModel::Month) >= ChestPlaces;
        return reader.rules.refuseUnknownKeys && isFull ? "the calendar shows three chests" : nullptr;
    });
});

} // namespace

DailyChallengeProcessor::DailyChallengeProcessor() : BonusProcessor(PanelIds::DailyChallengeChestPopup) {}

void DailyChallengeModel::Describe(Utilities::MemberTable& table)
{
    table.Member("daily_challenge_month", &DailyChallengeModel::Month);
    table.Member("daily_challenge_capacity", &DailyChallengeModel::Capacity);
    table.Member("items", &DailyChallengeModel::Items);
}

Utilities::CalendarDay DailyChallengeProcessor::DayIn(Month month) const
{
    return _profile->Today().AddMonths(month == Month::Current ? 0 : -1);
}

// ---- The chests

// By their capacity; equal ones stay in their order.
void DailyChallengeProcessor::LoadModels()
{
    std::string text;
    Models models;
    auto remote = _remoteConfig->Implementation();
    if (remote && remote->TryGetValue(ConfigFeatureId, text) && !_json->TryDeserialize(text, models))
        Log::Error("The remote setting " + std::string(ConfigFeatureId) + " can't be read");
    // Set even when nothing could be read; the list is then empty, and the next GetModels tries
    // the setting again.
    _models.emplace();
    for (auto& model : models)
        _models->insert(std::ranges::upper_bound(*_models, model.Capacity, {}, &DailyChallengeModel::Capacity), model);
}

auto DailyChallengeProcessor::GetModels(Month month) -> Models { return GetModels(DayIn(month)); }

// One group is for every month; of several, numbered from 0, the months take turns.
auto DailyChallengeProcessor::GetModels(const Utilities::CalendarDay& month) -> Models
{
    if (!_models || _models->empty())
        LoadModels();
    std::map<int, Models> groups;
    for (auto& model : *_models)
        groups[model.Month].push_back(model);
    if (groups.size() < 2)
        return *_models;
    // With three groups January takes 0, May takes (5 - 1) % 3 = 1, and December takes 2.
    return groups[(month.Month() - 1) % static_cast<int>(groups.size())];
}

std::optional<DailyChallengeModel> DailyChallengeProcessor::GetCurrentModel(Month month)
{
    auto models = GetModels(month);
    if (models.empty())
        return {};
    int last = static_cast<int>(models.size()) - 1;
    // The stored grade may lie beyond a list that has become shorter: grade 2 with two chests
    // gives the one at index 1.
    return models[static_cast<std::size_t>(std::clamp(_profile->MonthsGarde[_service->Index(month)], 0, last))];
}

std::optional<DailyChallengeModel> DailyChallengeProcessor::GetCurrentModel()
{
    return GetCurrentModel(_service->MonthOf(_profile->SelectedDay));
}

int DailyChallengeProcessor::GetMaxCapacity(Month month)
{
    auto day = DayIn(month);
    auto model = GetCurrentModel(month);
    // A chest for 31 days needs only 30 in April, or nobody could earn it there. Without a chest
    // the result is 0, so IsAvailable asks for the model first.
    return std::min(DateTime::DaysInMonth(day.Year(), day.Month()), model ? model->Capacity : 0);
}

bool DailyChallengeProcessor::IsAvailable(Month month)
{
    auto index = _service->Index(month);
    // The last comparison stops the last chest from being given twice. With three chests, grade
    // and received count go 0/0, 1/1, 2/2 and then 2/3, where the grade has fallen behind.
    return GetCurrentModel(month) && static_cast<int>(_service->PassedDays(month).Size()) >= GetMaxCapacity(month) &&
           _profile->MonthsGarde[index] >= _profile->ReceivedMonthChest[index];
}

// ---- Claiming one

void DailyChallengeProcessor::ApplyChestProgress()
{
    if (IsSelectedAvailable())
        (*_profile->LastChestProgress)[_service->Index(_service->SelectedMonth)] = _service->PassedMonthDays();
}

Task<bool> DailyChallengeProcessor::WaitUntilBarIsFull(std::stop_token token)
{
    // The bar shows the selected month only, so a chest of the other month has nothing to wait
    // for.
    if (!IsSelectedAvailable())
        co_return true;
    // Held until the coroutine ends, so input stays off during the whole wait.
    auto block = Utilities::InputUtility::DisableEventSystem();
    auto until = Time::Now() + BarSeconds;
    auto isFull = [this, until] {
        auto shown = (*_profile->LastChestProgress)[_service->Index(_service->SelectedMonth)];
        // The time limit lets the claim go on when no bar is there to raise the shown days.
        return shown >= _service->PassedMonthDays() || Time::Now() > until;
    };
    if (!co_await TryWaitUntil(isFull, token))
        co_return false;
    // After a timeout the shown days still lag behind; raising them here keeps the bar from
    // filling for them later.
    ApplyChestProgress();
    co_return true;
}

Task<> DailyChallengeProcessor::GetGiftIfAvailable(std::stop_token token)
{
    auto isStarted = [this] { return _quellon->SessionStarted(); };
    // The order matters: the bar is waited for only if a chest is due, and the event comes last,
    // when neither wait was ended by the token.
    if (IsAvailable() && co_await WaitUntilBarIsFull(token) && co_await TryWaitUntil(isStarted, token))
        co_await _events->DailyChallengeChest();
}

void DailyChallengeProcessor::ModifyProducts(Orbisk::ProductList& products)
{
    _models.reset(); // the makers may have changed them
    if (auto model = GetChestAvailableModel())
        PayItems(products, model->Items);
}

// Kept as a calendar day, because Current and Previous would mean other months once the month
// turns.
void DailyChallengeProcessor::PreprocessShow() { _availableMonth = DayIn(GetAvailableMonth()); }

// The clock may be in another month by now.
void DailyChallengeProcessor::OnClaimed()
{
    // ReceiveChest limits the grade to chests - 1 and so needs at least one chest.
    if (int chests = static_cast<int>(GetModels(_availableMonth).size()); chests > 0)
        _profile->ReceiveChest(_availableMonth, chests);
}

} // namespace Corvanne::Core
