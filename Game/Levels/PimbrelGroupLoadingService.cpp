/*
 * Keeps the orders of each mode and tells subscribers when they change. LoadGroup takes the orders
 * built into the game, while CompareWithServer sets the cached ones against those at the packs'
 * address and hands the outcome to CompareWithServerPostProcessor. Both paths use OnCompareFailed
 * to put unlisted levels into new orders, so the provider must already know the pack's level
 * count. What is accepted or extended after a comparison is written to the cache and published by
 * OnCompareUpdated.
 */
#include "Game/Levels/PimbrelGroupLoadingService.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Web.hpp"
#include "Game/Levels/DataHelper.hpp"
#include "Game/Levels/LevelLoadingUtils.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

#include <algorithm>

namespace Corvanne::Pimbrel {

using Gameplay::LevelsGroupsData;

namespace {

// The name has no ending: tag "A" gives "A_levels_groups". The same name serves the built-in file,
// the cached copy and the address.
std::string FileName(const std::string& tag)
{
    return fmt::format(PimbrelGroupLoadingService::LevelsGroupPattern, tag);
}

std::filesystem::path CachedPath(const std::string& tag) { return LevelLoader::CacheFolder() / tag / FileName(tag); }

// Orders from outside may name only levels that the pack has.
void Check(const LevelsGroupsData& groups, int levelsCount)
{
    for (auto& [order, group] : groups.LevelsGroups) {
        auto isLevel = [&](int level) { return level >= 1 && level <= levelsCount; };
        // In a pack of 10 levels, an order numbered 11, an empty order and one that lists level 0
        // are each refused, and one such order rejects the whole text. Emptiness needs its own
        // test because all_of is true for an empty list.
        if (order < 1 || order > levelsCount || group.GroupData.empty() ||
            !std::ranges::all_of(group.GroupData, isLevel))
            throw std::runtime_error(
                fmt::format("order {} does not consist of the pack's {} levels", order, levelsCount));
    }
}

} // namespace

void PimbrelGroupLoadingService::Terminate()
{
    _cancellation.request_stop();
    Service::Terminate();
}

void PimbrelGroupLoadingService::LoadGroup(ModesType mode)
{
    if (_groups->LevelGroups.contains(mode))
        return;
    // The result can be ignored, since a successful read has already stored the orders under this
    // mode.
    TryLoadLevelsGroupFile(mode);
    auto& groups = _groups->LevelGroups[mode]; // without a file the orders start from level 1
    auto tag = Utilities::EnumText(mode);
    OnCompareFailed(groups, tag, false);
    // Published here because OnCompareFailed does so only when it also writes the file.
    _onUpdate.Publish(tag, LevelsGroupsData(groups));
}

std::pair<bool, LevelsGroupsData> PimbrelGroupLoadingService::TryLoadLevelsGroupFile(ModesType mode)
{
    auto tag = Utilities::EnumText(mode);
    try {
        auto path = "Levels/" + tag + "/" + FileName(tag);
        auto groups =
            DataHelper::DeserializeFromJson<LevelsGroupsData>(LevelLoadingUtils::LoadFromResources(path), path);
        // An entry that exists is not replaced by try_emplace, so the answer holds the stored
        // orders, which can differ from the file just read.
        return {true, _groups->LevelGroups.try_emplace(mode, std::move(groups)).first->second};
    } catch (const std::exception& error) {
        LogError(error.what());
        return {false, {}};
    }
}

// Continues behind the last level of the order with the highest number. With order 1 as 1, 2, 3
// and order 2 as 4, 5 in a pack of 9, levels 6, 7, 8 become order 3 and level 9 becomes order 4.
// Without orders it starts at level 1, and with a count of 0 it adds nothing.
void PimbrelGroupLoadingService::OnCompareFailed(LevelsGroupsData& groups, const std::string& tag, bool writeFile)
{
    int order = 0, level = 0;
    // Empty orders have to go first, because back() below needs at least one level in each.
    std::erase_if(groups.LevelsGroups, [](auto& listed) { return listed.second.GroupData.empty(); });
    for (auto& [number, group] : groups.LevelsGroups)
        if (number > order) {
            order = number;
            level = group.GroupData.back();
        }
    for (int added = 0, count = _provider->GetLevelsCount(tag); ++level <= count; ++added) {
        // True for the first added level too, so the levels go into a new order and the listed
        // ones stay as they are.
        if (added % DefaultRange == 0)
            groups.LevelsGroups.emplace_back(++order, Gameplay::LevelGroup());
        groups.LevelsGroups.back().second.GroupData.push_back(level);
    }
    if (writeFile)
        OnCompareUpdated(groups, tag);
}

void PimbrelGroupLoadingService::OnCompareUpdated(const LevelsGroupsData& groups, const std::string& tag)
{
    Utilities::SafeFile::Write(CachedPath(tag), DataHelper::SerializeToJson(groups));
    _onUpdate.Publish(tag, groups);
}

LevelsGroupsData PimbrelGroupLoadingService::GetLocalLevelsGroupsData(const std::string& tag) const
{
    auto text = LevelLoadingUtils::TryLoadCached(CachedPath(tag));
    if (!text)
        throw std::runtime_error("No orders of \"" + tag + "\" were downloaded before");
    return DataHelper::DeserializeFromJson<LevelsGroupsData>(*text, FileName(tag));
}

void PimbrelGroupLoadingService::DownloadPreProcessor()
{
    if (_profile->LevelsInfo)
        for (auto& [tag, info] : *_profile->LevelsInfo)
            Detach(CompareWithServer(tag, [this](ComparedGroups compared, std::string tag) {
                CompareWithServerPostProcessor(std::move(compared), tag);
            }));
}

Task<> PimbrelGroupLoadingService::CompareWithServer(std::string tag,
                                                     std::function<void(ComparedGroups, std::string)> callback)
{
    // Failed is the result until a downloaded text has been parsed and has passed Check. Up to
    // then the cached orders stay in place, and they are what the callback gets after a failure.
    ComparedGroups compared(GetLocalLevelsGroupsData(tag), CompareWithServerResult::Failed);
    auto address = LevelLoader::Address(_config->LevelsLink, tag, FileName(tag));
    auto [content, result] = co_await DownloadDataAsync(address, _cancellation.get_token());
    if (result == WebRequestResult::Success)
        try {
            auto groups = DataHelper::DeserializeFromJson<LevelsGroupsData>(*content, FileName(tag));
            Check(groups, _provider->GetLevelsCount(tag));
            // The comparison must come before the move below, which overwrites the cached orders.
            compared.second =
                compared.first.Compare(groups) ? CompareWithServerResult::Identical : CompareWithServerResult::Updated;
            compared.first = std::move(groups);
        } catch (const std::exception& error) {
            LogError(error.what());
        }
    callback(std::move(compared), tag);
}

void PimbrelGroupLoadingService::CompareWithServerPostProcessor(ComparedGroups compared, const std::string& tag)
{
    // Identical orders need nothing: the file already holds them, and subscribers are not told.
    // After a failure the cached orders are still extended to the pack's present level count.
    auto& [groups, result] = compared;
    if (result == CompareWithServerResult::Failed)
        OnCompareFailed(groups, tag, true);
    else if (result == CompareWithServerResult::Updated)
        OnCompareUpdated(groups, tag);
}

Task<std::pair<std::optional<std::string>, WebRequestResult>>
PimbrelGroupLoadingService::DownloadDataAsync(std::string address, std::stop_token token)
{
    // An empty address counts as a failure without a request being made.
    if (address.empty())
        co_return {std::nullopt, WebRequestResult::Failed};
    auto reply = co_await Web::Get(std::move(address), _config->LevelsLoadTimeout, std::move(token));
    // Success always comes with a content, which CompareWithServer relies on when it reads the
    // optional unchecked.
    if (reply.IsSuccess())
        co_return {std::move(reply.content), WebRequestResult::Success};
    LogError((reply.result == WebResult::ProtocolError ? ": ProtocolError: " : ": Error: ") + reply.error);
    co_return {std::nullopt, WebRequestResult::Failed};
}

} // namespace Corvanne::Pimbrel
