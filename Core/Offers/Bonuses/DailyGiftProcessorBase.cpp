/*
 * Runs the round of a repeated gift, from waiting through claiming to the next wait. Nothing is
 * available until the remote configuration has loaded and the clock is followed. A claim requests
 * a campaign, whose products are filled from the current grade; when the purchase is applied, the
 * grade moves on and the clock starts again. Grade and date live in the profile, while _model
 * holds the configuration last read.
 */
#include "Core/Offers/Bonuses/DailyGiftProcessorBase.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

DailyGiftProcessorBase::DailyGiftProcessorBase(std::string screenId) : BonusProcessor(std::move(screenId)) {}

// A newcomer waits for the first gift, too.
Task<> DailyGiftProcessorBase::Start()
{
    co_await _remoteConfig->LoadAwaiter();
    auto next = GetCurrentModel();
    // Without gifts _initialized stays false, and so does IsAvailable.
    if (!next)
        co_return;
    _clock->Follow(next->Time);
    _initialized = true;
}

// At each return the server is asked for its time anew; a gift that was told of isn't news then.
void DailyGiftProcessorBase::Tick()
{
    // A gift that is due while the network time isn't protected leaves the property as it was.
    if (!IsAvailable())
        _onDailyGiftAvailable = false;
    else if (_networkTimeService->IsNetworkTimeProtected())
        _onDailyGiftAvailable = true;
}

// ---- What

std::optional<DailyGiftModel> DailyGiftProcessorBase::LoadModel() const
{
    std::string text;
    if (auto remote = _remoteConfig->Implementation(); !remote || !remote->TryGetValue(ConfigFeatureId, text))
        return {};
    DailyGiftModel model;
    // The object form is tried first, then the bare list, which keeps the default mode.
    if (_jsonSerializer->TryDeserialize(text, model) || _jsonSerializer->TryDeserialize(text, model.Grades))
        return model;
    return {};
}

const DailyGiftGradeModel* DailyGiftProcessorBase::GetCurrentModel()
{
    if (!_model)
        _model = LoadModel();
    if (!_model || _model->Grades.empty())
        return nullptr;
    // The profile's number is matched with Grade and not with the index. One that isn't found, say
    // 9 among grades 0 to 6, gets the last gift. The pointer leads into _model and mustn't be kept
    // beyond the next ModifyProducts, which may replace that.
    auto grade = std::ranges::find(_model->Grades, _commonProfile->DailyGiftGrade.Value(), &DailyGiftGradeModel::Grade);
    return grade == _model->Grades.end() ? &_model->Grades.back() : &*grade;
}

// Its makers may have changed the gift since the last one.
void DailyGiftProcessorBase::ModifyProducts(Orbisk::ProductList& products)
{
    // If reading fails, the former model stays and the gift can still be paid.
    if (auto model = LoadModel())
        _model = std::move(model);
    if (auto grade = GetCurrentModel())
        Pay(products, grade->Items);
}

void DailyGiftProcessorBase::PreprocessShow() { _analytics->LogEvent(DailyGiftEvent()); }

void DailyGiftProcessorBase::OnClaimed()
{
    if (!GetCurrentModel())
        return;
    int grade = _commonProfile->DailyGiftGrade;
    // With three gifts the grade goes 0, 1, 2; after that Loop returns to 0, and LastReward stays
    // at 2.
    if (grade < static_cast<int>(_model->Grades.size()) - 1)
        _commonProfile->DailyGiftGrade = grade + 1;
    else if (_model->Mode == DailyGiftMode::Loop)
        _commonProfile->DailyGiftGrade = 0;
    // Asked anew because the grade has changed: the wait is that of the next gift, not of the one
    // just taken.
    _clock->Wait(GetCurrentModel()->Time);
}

// ---- Taking it

std::optional<ErrorType> DailyGiftProcessorBase::Obstacle() const
{
    if (!_networkService->IsNetworkReachable())
        return ErrorType::NoInternet;
    if (!_networkTimeService->IsNetworkTimeProtected())
        return ErrorType::Failed;
    return {};
}

Task<> DailyGiftProcessorBase::ClaimIfPossible(std::string requestedCampaignSpot)
{
    if (std::exchange(_isClaiming, true))
        co_return;
    // Stands after the check above, else a second tap would release the first one's lock as it
    // leaves.
    Subscription end([this] { _isClaiming = false; });
    // The date is checked again after each retry, since it may have moved while the popup was
    // open.
    while (NextDatePassed()) {
        auto obstacle = Obstacle();
        if (!obstacle) {
            co_await _quellonService->RequestCampaign(requestedCampaignSpot);
            co_return;
        }
        auto popup = co_await _errorPanel->LoadPanel();
        if (co_await popup->ShowAndWaitForResult(*obstacle) != ErrorResult::Retry)
            co_return;
    }
}

} // namespace Corvanne::Core
