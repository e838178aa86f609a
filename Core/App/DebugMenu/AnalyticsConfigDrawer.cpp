/*
 * Draws the analytics settings as one foldout per back end, each with a switch, its own fields and
 * a list of all known events. Draw calls DrawAnalyticsDriver for each driver, which calls
 * DrawEvent for each event. A driver stores exceptions alone: an event without an entry in
 * EventsData is sent with all its parameters. Each level returns whether something was edited, and
 * Draw passes that on.
 */
#include "Core/App/DebugMenu/AnalyticsConfigDrawer.hpp"

#include "Core/Base/Analytics/Event.hpp"
#include "SceneUtilities/Inspector.hpp"

#include <imgui.h>

namespace Corvanne::Core {

CONFIG_SECTION_DRAWER(AnalyticsConfigDrawer);

using Utilities::GUITools;
using Utilities::Inspector;

namespace {

bool DrawEvent(AnalyticsDriverConfig& driver, const EventNames::value_type& event)
{
    auto& [name, params] = event;
    GUITools::Scope scope(name);
    auto present = driver.Filter(std::string(name));
    // An event without an entry gets a temporary one that filters nothing. It reaches the driver
    // only after an edit, so looking at the page adds no entries.
    auto filter = present ? *present : AnalyticsDriverConfig::EventData{std::string(name), {}, false};
    bool isSent = !filter.FullyDisabled;
    bool isEdited = GUITools::DrawToggle(name, isSent);
    filter.FullyDisabled = !isSent;
    // Switching an event off hides its parameters at once, but the filter keeps their settings for
    // when it is switched on again.
    if (isSent && !params.empty()) {
        GUITools::Section box;
        for (auto param : params) {
            bool isParamSent = !filter.DisabledParams.contains(std::string(param));
            if (!GUITools::DrawToggle(param, isParamSent))
                continue;
            isEdited = true;
            // The toggle has already changed isParamSent, so this tests the new state: switching a
            // parameter off adds it to DisabledParams, switching it on takes it out.
            if (isParamSent)
                filter.DisabledParams.erase(std::string(param));
            else
                filter.DisabledParams.emplace(param);
        }
    }
    if (!isEdited)
        return false;
    // Inserting into a set leaves an equal element as it was, so the old entry has to go first or
    // the edit would be lost.
    driver.EventsData.erase(filter);
    driver.EventsData.insert(std::move(filter));
    // What filters nothing, or an event that has gone, isn't worth keeping.
    std::erase_if(driver.EventsData,
                  [](auto& data) { return !data.MakeSense() || !KnownEvents().contains(data.Name); });
    return true;
}

} // namespace

bool AnalyticsConfigDrawer::Draw(Utilities::Prefs& prefs, AnalyticsConfig& config)
{
    bool isEdited = Inspector::DrawSimpleFields(
        config, {"FirebaseDriverData", "QuellonDriverData", "AppMetricaDriverData", "FacebookDriverData"});
    // The operator |= has no short circuit, so all four drivers are drawn even after an edit in
    // the first.
    isEdited |= DrawAnalyticsDriver(prefs, config.FirebaseDriverData, "Firebase");
    isEdited |= DrawAnalyticsDriver(prefs, config.QuellonDriverData, "Orbisk");
    isEdited |= DrawAnalyticsDriver(prefs, config.AppMetricaDriverData, "AppMetrica");
    isEdited |= DrawAnalyticsDriver(prefs, config.FacebookDriverData, "Facebook");
    return isEdited;
}

template <std::derived_from<AnalyticsDriverConfig> Driver>
bool AnalyticsConfigDrawer::DrawAnalyticsDriver(Utilities::Prefs& prefs, Driver& driver, const std::string& label)
{
    GUITools::Scope scope(label);
    bool isEdited = GUITools::DrawToggleField("", driver.Enabled);
    GUITools::Beside();
    if (!driver.Enabled) {
        // A driver that is off shows a closed, greyed foldout. The throwaway flag leaves the
        // stored state alone, so the foldout comes back as it was once the driver is on.
        bool isOpen = false;
        ImGui::BeginDisabled();
        GUITools::DrawFoldout(label, isOpen);
        ImGui::EndDisabled();
        return isEdited;
    }
    if (!GUITools::DrawFoldout(label, prefs, "AnalyticsConfigDrawer." + label))
        return isEdited;
    GUITools::Section box;
    isEdited |= Inspector::DrawSimpleFields(driver, {"Enabled", "Properties", "EventsData"});
    isEdited |= Inspector::DrawField("Supported Properties", driver.Properties);
    GUITools::Title("Supported Events");
    for (auto& event : KnownEvents())
        isEdited |= DrawEvent(driver, event);
    return isEdited;
}

} // namespace Corvanne::Core
