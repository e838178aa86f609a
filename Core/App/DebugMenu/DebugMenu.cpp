#include "Core/App/DebugMenu/DebugMenu.hpp"

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Application.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Screen.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>
#include <imgui_internal.h>

namespace Corvanne::Core {

using Utilities::GUITools;

namespace {

constexpr auto KeyDetectShakeEnabled = "Debug.DetectShakeEnabled";
int shakeHolds = 0; // of those who let the menu open by shaking for a while

// Shows whether it is muted. What is silenced for a moment only comes back by itself.
void DrawMuted(const char* label, Property<AudioState>& state)
{
    if (state == AudioState::TemporaryMuted)
        return;
    bool isMuted = IsMuted(state);
    if (GUITools::DrawToggle(label, isMuted))
        state = isMuted ? AudioState::Muted : AudioState::Enabled;
}

bool DrawTextAndButton(const char* label, const std::string& text, const char* button)
{
    constexpr float width = 60;
    {
        GUITools::Narrow room(width + 4);
        GUITools::DrawText(label, text);
    }
    GUITools::Beside();
    return GUITools::DrawButton(button, width);
}

void DrawSwitch(const char* label, Property<bool>& property)
{
    bool isOn = property;
    if (GUITools::DrawToggle(label, isOn))
        property = isOn;
}

} // namespace

bool DebugMenu::DetectShakeEnabled() { return shakeHolds > 0 || Preferences::GetInt(KeyDetectShakeEnabled) != 0; }
void DebugMenu::SetDetectShakeEnabled(bool isEnabled) { Preferences::SetInt(KeyDetectShakeEnabled, isEnabled); }

Subscription DebugMenu::TemporaryEnableOpeningByShake()
{
    ++shakeHolds;
    return Subscription([] { --shakeHolds; });
}

void DebugMenu::Initialize()
{
    _showWeights = _prefs.GetBool("ShowWeights");
    _subscriptions += _moduleHistory->OnModuleLoaded().Subscribe(
        [this](Container& module) { _moduleEntries[&module] = module.ResolveAll<IDebugEntry>(); });
    _subscriptions +=
        _moduleHistory->OnModuleUnloaded().Subscribe([this](Container& module) { _moduleEntries.erase(&module); });
}

void DebugMenu::Dispose()
{
    Close();
    _subscriptions.Clear();
}

void DebugMenu::Open()
{
    if (std::exchange(_isShowed, true))
        return;
    _cover = GuiPass::Cover();
    _passesToScroll = 2;
}

void DebugMenu::Close()
{
    _isShowed = false;
    _cover.Dispose();
}

void DebugMenu::Restart() { Scenes::LoadAlone("Boot"); }

void DebugMenu::GuiRender()
{
    if (!_isShowed)
        return;
    // Escape first ends the typing.
    if (!ImGui::GetIO().WantTextInput && ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Escape), false))
        return Close();
    ImGui::SetNextWindowPos({0, 0});
    if (_passesToScroll > 0)
        ImGui::SetNextWindowFocus(); // above the log's button
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
    ImGui::Begin("DebugMenu", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    ImGui::PopStyleVar();
    DrawWindow();
    ImGui::End();
}

void DebugMenu::DrawWindow()
{
    auto safe = GuiPass::SafeArea();
    bool hasBanner = _mediator && !_wallet->NonConsumables.IsOwned(NonConsumableType::NoAds);
    if (hasBanner)
        safe.height -= static_cast<float>(_mediator->BannerHeight()) * safe.width / Screen::SafeArea().width;
    ImGui::SetCursorPos({safe.x, safe.y});
    if (_passesToScroll > 0) {
        auto scroll = _prefs.GetVector2("ScrollPosition");
        ImGui::SetNextWindowScroll({scroll.x, scroll.y});
    }
    ImGui::BeginChild("Pages", {safe.width, safe.height - FooterHeight}, false,
                      ImGuiWindowFlags_AlwaysVerticalScrollbar | ImGuiWindowFlags_AlwaysUseWindowPadding);
    DrawGeneral();
    DrawInitialization();
    DrawPages();
    ImGui::Dummy({0, FooterHeight}); // the log's button covers no page's end
    Scroll();
    ImGui::EndChild();
    ImGui::SetCursorPos({safe.x + 4, safe.y + safe.height - FooterHeight + 6});
    DrawFooter();
}

// A drag on free space moves the pages. The place is stored when it has come to rest.
void DebugMenu::Scroll()
{
    auto& io = ImGui::GetIO();
    auto active = ImGui::GetActiveID();
    bool isFree = active == 0 || active == ImGui::GetCurrentWindow()->MoveId;
    if (isFree && ImGui::IsWindowHovered(ImGuiHoveredFlags_AllowWhenBlockedByActiveItem) && ImGui::IsMouseDragging(0))
        ImGui::SetScrollY(ImGui::GetScrollY() - io.MouseDelta.y);
    Vector2 scroll{ImGui::GetScrollX(), ImGui::GetScrollY()};
    bool isAtRest = scroll == std::exchange(_lastScroll, scroll) && !io.MouseDown[0];
    if (_passesToScroll > 0)
        --_passesToScroll;
    else if (isAtRest && scroll != _prefs.GetVector2("ScrollPosition"))
        _prefs.SetVector2("ScrollPosition", scroll);
}

void DebugMenu::DrawGeneral()
{
    GUITools::Section section("General");
    GUITools::DrawLabel("User ID", GUITools::LabelSize);
    if (GUITools::DrawButton("Copy", 80))
        Application::SetClipboard(_userInfo->Id());
    GUITools::DrawText("", _userInfo->Id());
    GUITools::DrawText("Country Code:", _userInfo->CountryCode.Value());
    GUITools::DrawText("Session:", _userInfo->Session() ? std::to_string(_userInfo->Session()->Value()) : "");
    if (DrawTextAndButton("Gdpr: ", Utilities::EnumName(_profile->Gdpr.Value()), "Reset"))
        _profile->Gdpr = GdprState::NotAsked;
    GUITools::DrawText("Att: ", Utilities::EnumName(_profile->Att.Value()));
    if (bool owned = _wallet->NonConsumables.IsOwned(NonConsumableType::NoAds);
        GUITools::DrawToggleField("No Ads", owned))
        _wallet->Set(NonConsumableType::NoAds, owned, "debug");
    if (bool skips = _profile->SkipAds; GUITools::DrawToggleField("Successfully Skip Ads", skips))
        _profile->SkipAds = skips;
    DrawMuted("Music muted", _profile->Music);
    DrawMuted("Sounds muted", _profile->Sounds);
    DrawSwitch("Vibrations enabled", _profile->Vibrations);
}

void DebugMenu::DrawInitialization()
{
    if (std::ranges::all_of(_services, [](auto service) { return IsReady(service->State()); }))
        return;
    GUITools::Section section("Initialization");
    for (auto& state : Utilities::EnumMembers<ServiceState>()) {
        std::string names;
        for (auto service : _services)
            if (service->State() == state.value)
                names += (names.empty() ? "" : ", ") + TypeName(typeid(*service));
        GUITools::Title(fmt::format("{}:", state.name));
        ImGui::TextWrapped("%s", names.c_str());
        GuiPass::Mark(fmt::format("{}: {}", state.name, names));
    }
}

std::multimap<float, IDebugEntry*> DebugMenu::Pages() const
{
    std::multimap<float, IDebugEntry*> pages; // keeps the order of binding where weights are equal
    std::set<IDebugEntry*> known;
    auto add = [&](auto& entries) {
        for (auto entry : entries)
            if (known.insert(entry).second)
                pages.emplace(entry->SortingWeight(), entry);
    };
    for (auto& [module, entries] : _moduleEntries)
        add(entries);
    add(*_debugEntries);
    return pages;
}

void DebugMenu::DrawPages()
{
    for (auto& [weight, page] : Pages()) {
        GUITools::Scope scope(page->Name());
        switch (DrawPage(*page)) {
        case DebugEntryResult::Nothing:
            break;
        case DebugEntryResult::Close:
            return Close();
        case DebugEntryResult::Restart:
            Restart();
            break;
        case DebugEntryResult::Quit:
            Application::Quit();
            break;
        }
    }
}

// A page that fails does so in every pass; the others and the way out have to stay.
DebugEntryResult DebugMenu::DrawPage(IDebugEntry& page)
{
    auto title = page.Name();
    if (page.Foldable() && _showWeights)
        title += fmt::format(" ({})", page.SortingWeight());
    GUITools::Section section(page.Foldable() ? "" : title);
    if (page.Foldable()) {
        bool isOpen = GUITools::IsFolded(title, _prefs);
        // What was just opened should be seen, as soon as its height is known.
        if (_opened == &page) {
            ImGui::SetScrollHereY(0);
            _opened = nullptr;
        }
        if (!isOpen)
            return DebugEntryResult::Nothing;
        bool isLow = ImGui::GetItemRectMin().y > ImGui::GetWindowPos().y + ImGui::GetWindowHeight() / 2;
        if (isLow && ImGui::IsItemDeactivated())
            _opened = &page;
    }
    OpenGui before;
    try {
        auto result = page.Draw(_prefs);
        _failed.erase(&page);
        return result;
    } catch (const std::exception& failure) {
        before.Close();
        ImGui::TextWrapped("This page has failed: %s", failure.what());
        if (_failed.insert(&page).second)
            Log::Exception(std::current_exception(), "The debug page " + title + " failed");
        return DebugEntryResult::Nothing;
    }
}

void DebugMenu::DrawFooter()
{
    constexpr float buttonWidth = 140;
    if (GUITools::DrawButton("Close", buttonWidth))
        Close();
    GUITools::Beside();
    if (GUITools::DrawButton("Restart", buttonWidth))
        Restart();
    GUITools::Beside();
    if (GUITools::DrawToggle("Wights", _showWeights))
        _prefs.SetBool("ShowWeights", _showWeights);
}

} // namespace Corvanne::Core
