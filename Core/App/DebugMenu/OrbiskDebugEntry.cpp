/*
 * Edits the campaign SDK's spot switches in the profile and its analytics numbers in the
 * preferences. Spot changes are saved as they are made, whereas typed numbers reach the SDK only
 * through Apply, which also stores them under the Current keys. ApplyAgain reads those keys when
 * the entry is initialized, so numbers typed but not applied have no effect at a start.
 */
#include "Core/App/DebugMenu/OrbiskDebugEntry.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Money/Campaigns/DebugOrbiskProfile.hpp"
#include "Engine/Flows/Waits.hpp"
#include "SceneUtilities/GUITools.hpp"
#include "Utilities/StringExtensions.hpp"

#include <charconv>
#include <imgui.h>

namespace Corvanne::Core {

using Orbisk::OrbiskManager;
using Utilities::GUITools;
using Utilities::Prefs;
using Utilities::StringExtensions;

namespace {

// Beside what is being typed stands what was applied, under the same name with "Current".
constexpr auto SyncInterval = "quellonAnalyticsSyncInterval";
constexpr auto GroupSize = "quellonAnalyticsGroupSize";

// Accepts a whole number and nothing else. Spaces around it and one plus sign are taken off first,
// as std::from_chars takes neither, and the number has to reach the end of the text: " +30 " gives
// 30, while "30s", an empty text or a number too large for int gives nullopt.
std::optional<int> Stored(const Prefs& prefs, const std::string& key)
{
    auto text = prefs.GetString(key);
    auto number = StringExtensions::Trimmed(text);
    if (number.starts_with('+'))
        number.remove_prefix(1);
    int value = 0;
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), value);
    if (error != std::errc() || end != number.data() + number.size())
        return std::nullopt;
    return value;
}

void DrawNumber(Prefs& prefs, const char* label, const char* key)
{
    auto text = prefs.GetString(key);
    if (GUITools::DrawTextField(label, text))
        prefs.SetString(key, text);
}

} // namespace

DebugEntryResult OrbiskDebugEntry::Draw(Prefs& prefs)
{
    GUITools::DrawTextField("Filter", _filter);
    if (GUITools::DrawToggleField("Allow new spots", _profile->AllowRequestUnknownSpot))
        _profile->Save();
    DrawSpots("General spots", _profile->GeneralSpots);
    DrawSpots("Project spots", _profile->ProjectSpots);
    DrawPortions(prefs);
    return DebugEntryResult::Nothing;
}

void OrbiskDebugEntry::DrawSpots(const char* title, std::map<std::string, bool>& spots)
{
    GUITools::Scope scope(title);
    GUITools::Section section(title);
    bool enablesAll = GUITools::DrawButton("Enable All");
    GUITools::Beside();
    // The call stands left of the || so that Disable All is drawn even in the frame in which
    // Enable All is pressed.
    bool isEdited = GUITools::DrawButton("Disable All") || enablesAll;
    // Both buttons reach every spot in the map, including those the filter hides.
    if (isEdited)
        for (auto& [spot, isEnabled] : spots)
            isEnabled = enablesAll;
    for (auto& [spot, isEnabled] : spots)
        if (StringExtensions::Contains(spot, _filter, Utilities::StringComparison::OrdinalIgnoreCase))
            isEdited |= GUITools::DrawToggle(spot, isEnabled);
    if (isEdited)
        _profile->Save();
}

void OrbiskDebugEntry::DrawPortions(Prefs& prefs)
{
    GUITools::Section section("Analytics");
    DrawNumber(prefs, "Sync interval", SyncInterval);
    DrawNumber(prefs, "Group size", GroupSize);
    auto interval = Stored(prefs, SyncInterval), size = Stored(prefs, GroupSize);
    // Apply dereferences both numbers, so it can be pressed only when both parse and the SDK is
    // initialized.
    ImGui::BeginDisabled(!interval || !size || !OrbiskManager::Initialized());
    if (GUITools::DrawButton("Apply")) {
        prefs.SetString(std::string(SyncInterval) + "Current", std::to_string(*interval));
        prefs.SetString(std::string(GroupSize) + "Current", std::to_string(*size));
        OrbiskManager::TweakAnalyticsConfig(*size, *interval);
    }
    ImGui::EndDisabled();
}

Task<> OrbiskDebugEntry::ApplyAgain()
{
    Prefs prefs("DebugMenu");
    auto interval = Stored(prefs, std::string(SyncInterval) + "Current");
    auto size = Stored(prefs, std::string(GroupSize) + "Current");
    // The numbers are tested first, so with nothing applied earlier there is no waiting. The wait
    // takes its token from the disposables that Dispose releases.
    if (!interval || !size || !co_await TryWaitUntil(&OrbiskManager::Initialized, _disposables.Token()))
        co_return;
    Log::Info(fmt::format("TweakAnalyticsConfig with params: GroupSize:{} SyncInterval:{}", *size, *interval));
    OrbiskManager::TweakAnalyticsConfig(*size, *interval);
}

} // namespace Corvanne::Core
