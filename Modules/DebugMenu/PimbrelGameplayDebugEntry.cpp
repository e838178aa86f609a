/*
 * Draws the page of gameplay cheats and carries them out. Draw runs for each frame of the open
 * page and calls one helper for each section; their answers are joined to decide whether the menu
 * closes. The module that is loaded at the moment is tracked through the module history, and
 * winning, losing and reviving look up what they need in its container. Jumps to a level or order
 * rewrite the profiles and boot the game again, while a daily board is only noted in _nextDaily
 * and applied when the present module has been unloaded.
 */
#include "Modules/DebugMenu/PimbrelGameplayDebugEntry.hpp"

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Game/GameplayToken.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/MenuToken.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/GameplayHudController.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Modules/DebugMenu/DailyChallengeJump.hpp"
#include "Modules/DebugMenu/ProgressJump.hpp"
#include "Modules/Gameplay/OrderPlayer.hpp"
#include "Rules/MergesGame.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <fmt/format.h>
#include <imgui.h>

namespace Corvanne::Pimbrel {

using Core::DebugEntryResult;
using Utilities::GUITools;

namespace {

constexpr float ReviveSeconds = 1.5; // before the next one
constexpr int BonusStep = 5;
constexpr float ButtonWidth = 60;

// A number with a button behind it. Enter in the field presses the button.
bool DrawNumberAndButton(const char* label, int& number, const std::string& button)
{
    constexpr float width = 150;
    {
        GUITools::Narrow room(width + 4);
        GUITools::DrawNumberField(label, number, 0, std::numeric_limits<int>::max(), GUITools::ShortLabelSize);
    }
    bool isEntered = GUITools::WasEntered();
    GUITools::Beside();
    // The button stands first in the condition, so it is still drawn in the frame in which Enter
    // was pressed.
    return GUITools::DrawButton(fmt::format("{} {}", button, number), width) || isEntered;
}

} // namespace

void PimbrelGameplayDebugEntry::Initialize()
{
    // Held weakly, so that this page does not keep a finished module alive. Whoever uses it has to
    // lock it and be ready for null.
    _subscriptions +=
        _moduleHistory->OnModuleLoaded().Subscribe([this](Container& module) { _module = Share(module); });
    _subscriptions += _moduleHistory->OnModuleUnloaded().Subscribe([this](Container&) {
        _module.reset();
        // The exchange clears the number, so one request leads to one jump and later unloads
        // change nothing. ToBoard writes the profiles only here, when the old module has been
        // unloaded.
        if (auto next = std::exchange(_nextDaily, 0))
            _container->Make<DailyChallengeJump>()->ToBoard(next);
    });
}

DebugEntryResult PimbrelGameplayDebugEntry::Draw(Utilities::Prefs&)
{
    if (!IsReady(_progress->State())) {
        ImGui::TextUnformatted("The player's progress is still being loaded.");
        return DebugEntryResult::Nothing;
    }
    bool isDone = DrawProgress();
    // The |= evaluates its right side whatever isDone holds. With || the widgets of this section
    // would be missing in the frame in which one above was pressed.
    isDone |= DrawJumps();
    GUITools::Space();
    GUITools::Title("Boosters: ");
    DrawBonus("Undos", BaseCurrencyType::CancelMove);
    DrawBonus("Hops", BaseCurrencyType::Transfer);
    DrawBonus("Plates", BaseCurrencyType::AdditionalBox);
    DrawBonus("Revive", BaseCurrencyType::Revive);
    GUITools::Space();
    isDone |= DrawRevive();
    if (GUITools::DrawButton("Open All Daily Challenge Day")) {
        _container->Make<DailyChallengeJump>()->OpenAllDays();
        isDone = true;
    }
    DrawTimescale();
    // This button and the next leave isDone alone, so the menu stays open after them.
    if (GUITools::DrawButton("DC complete selected day"))
        _dailyEvents->LevelCompleted();
    GUITools::Beside();
    if (GUITools::DrawButton("DC complete all days except one"))
        _container->Make<DailyChallengeJump>()->PassAllDaysExceptOne();
    return isDone ? DebugEntryResult::Close : DebugEntryResult::Nothing;
}

bool PimbrelGameplayDebugEntry::DrawProgress()
{
    GUITools::Title("Progress Settings");
    auto module = _module.lock();
    // Without a loaded module that has a session, the buttons to win and lose are drawn but
    // disabled.
    bool isPlaying = module && module->TryResolve<SessionManager>();
    int level = _progress->CurrentLevelNumber();
    bool isDone = false;
    auto button = [&](const std::string& label, bool works, void (PimbrelGameplayDebugEntry::*act)()) {
        ImGui::BeginDisabled(!works);
        bool isPressed = GUITools::DrawButton(label);
        // Closed before the action runs, so the disabled block covers the button alone.
        ImGui::EndDisabled();
        if (isPressed)
            (this->*act)();
        isDone |= isPressed;
    };
    button(fmt::format("Complete {} Order ", _progress->CurrentOrderNumber()), true,
           &PimbrelGameplayDebugEntry::CompleteOrder);
    GUITools::Beside();
    button(fmt::format("Win {} Level ", level), isPlaying, &PimbrelGameplayDebugEntry::WinLevel);
    GUITools::Beside();
    button(fmt::format("Lose {} Level ", level), isPlaying, &PimbrelGameplayDebugEntry::LoseLevel);
    return isDone;
}

bool PimbrelGameplayDebugEntry::DrawJumps()
{
    // Until somebody types another number it is the present one.
    auto draw = [this](const char* label, int& typed, int present, const char* button, auto jump) {
        present = std::max(present, 1);
        // While typed is 0 the field follows the player's progress. With present at 12 it shows
        // 12; typing 40 stores 40, which then stays whatever the progress does, and typing 0 goes
        // back to following.
        int shown = typed > 0 ? typed : present, number = shown;
        bool isPressed = DrawNumberAndButton(label, number, button);
        if (number != shown)
            typed = number;
        if (!isPressed)
            return false;
        // ProgressJump walks there board by board, so the limit also bounds the work of a single
        // press. A number beyond it is refused, not clamped, and the menu stays open.
        if (number > ProgressJump::Farthest) {
            Log::Warning(fmt::format("{} {} is farther than anybody plays: the last one that can be loaded is {}",
                                     label, number, ProgressJump::Farthest));
            return false;
        }
        // The number is 0 in the frame in which somebody enters 0, and the jump then goes to the
        // present place.
        Jump([&](ProgressJump& to) { (to.*jump)(number > 0 ? number : present); });
        return true;
    };
    // From the daily challenge they only start the game again.
    bool isDailyMode = _progress->CurrentMode() == Gameplay::ModesType::DailyChallenge;
    // Only the colour changes, the buttons can still be pressed. The push needs its pop below, so
    // no return may come between them.
    ImGui::PushStyleColor(ImGuiCol_Text, ImGui::GetStyleColorVec4(isDailyMode ? ImGuiCol_TextDisabled : ImGuiCol_Text));
    bool isLevel = draw("Level", _levelNumber, _progress->LevelPassedTotal() + 1, "Load Level", &ProgressJump::ToLevel);
    bool isOrder = draw("Order", _orderNumber, _progress->CurrentOrderNumber(), "Load Order", &ProgressJump::ToOrder);
    ImGui::PopStyleColor();
    // HasBoard is asked only after a press. If it says no, nothing is started and the menu stays
    // open, and PlayDaily is spared a number that ToBoard could not place.
    bool isDaily = DrawNumberAndButton("Daily", _dailyNumber, "Play Daily") &&
                   _container->Make<DailyChallengeJump>()->HasBoard(_dailyNumber);
    if (isDaily)
        PlayDaily(_dailyNumber);
    return isLevel || isOrder || isDaily;
}

void PimbrelGameplayDebugEntry::DrawBonus(const char* label, BaseCurrencyType currency)
{
    // Each row has the same captions on its buttons, and ImGui tells widgets apart by their
    // labels, hence a scope for each row.
    GUITools::Scope scope(label);
    int amount = _wallet->Currencies.Count(Utilities::EnumText(currency));
    auto title = label + std::string(": ");
    GUITools::DrawLabel(title, GUITools::ShortLabelSize);
    if (GUITools::DrawButton("+5", ButtonWidth))
        Set(currency, amount + BonusStep);
    GUITools::Beside();
    // Stops at zero: with 3 in stock the result is 0, not -2.
    if (GUITools::DrawButton("-5", ButtonWidth))
        Set(currency, std::max(amount - BonusStep, 0));
    GUITools::Beside();
    bool isEdited = false;
    {
        GUITools::Narrow room(ButtonWidth + 4);
        isEdited = GUITools::DrawNumberField("", amount, 0, std::numeric_limits<int>::max());
        GuiPass::Mark(title);
    }
    GUITools::Beside();
    // The amount is read from the wallet again in each frame, so a change reported by the field is
    // stored at once; otherwise the next frame would start from the old number.
    if (GUITools::DrawButton("Set", ButtonWidth) || isEdited)
        Set(currency, amount);
}

bool PimbrelGameplayDebugEntry::DrawRevive()
{
    auto module = _module.lock();
    auto controller = module ? module->TryResolve<OrderPlayer>() : nullptr;
    // DrawButton comes last in the condition, so the button is not even drawn without an
    // OrderPlayer or during the pause after a press.
    if (!controller || Time::UnscaledNow() < _reviveAt || !GUITools::DrawButton("Revive"))
        return false;
    // Unscaled time keeps the pause the same at any time scale. Measured in scaled time, 1.5
    // seconds would take 15 at 0.1x.
    _reviveAt = Time::UnscaledNow() + ReviveSeconds;
    // Draw cannot wait for the task, so the revive goes on by itself after the menu has closed.
    Detach(controller->ReviveAtRest());
    return true;
}

void PimbrelGameplayDebugEntry::DrawTimescale()
{
    GUITools::Space();
    GUITools::Title("Tutorial Settings");
    constexpr float setWidth = 100;
    auto scale = Time::Scale();
    bool isEdited = false;
    ImGui::AlignTextToFramePadding();
    GUITools::Title(fmt::format("Time scale {}x", scale));
    GUITools::Beside();
    {
        GUITools::Narrow room(setWidth + 4);
        isEdited = GUITools::DrawNumberField("", scale, 0.f);
        GuiPass::Mark("Time scale");
    }
    GUITools::Beside();
    if (GUITools::DrawButton("Set", setWidth) || isEdited)
        Time::SetScale(scale);
    for (float preset : {0.1f, 0.25f, 0.5f, 1.f, 2.5f, 5.f}) {
        if (GUITools::DrawButton(fmt::format("{}", preset), 50))
            Time::SetScale(preset);
        GUITools::Beside();
    }
    // Each preset is followed by Beside, the last one too, so the row has to be ended here or the
    // next widget would join it.
    ImGui::NewLine();
}

void PimbrelGameplayDebugEntry::CompleteOrder()
{
    // Passes the boards in front of the order's last one without playing them. The last is left to
    // WinLevel, which does nothing when no session is running, so from elsewhere only the skipping
    // takes effect.
    while (!_progress->IsLastSubLevel())
        _progress->CompleteSubLevel();
    _progress->ClearSavedLevelData(); // nobody goes on with a board before it
    WinLevel();
}

void PimbrelGameplayDebugEntry::WinLevel()
{
    auto module = _module.lock();
    auto session = module ? module->TryResolve<SessionManager>() : nullptr;
    // A completed game is left alone, so pressing again while the win is being handled does not
    // report it twice.
    if (!session || module->Resolve<Gameplay::MergesGame>().IsCompleted())
        return;
    module->Resolve<GameplayHudController>().SetWinInvisibleObjectsState(false);
    session->OnGameCompleted();
    session->OnGameFinished(true);
}

void PimbrelGameplayDebugEntry::LoseLevel()
{
    auto module = _module.lock();
    auto session = module ? module->TryResolve<SessionManager>() : nullptr;
    // A loss is reported by OnGameFinished alone; OnGameCompleted belongs to a win.
    if (session && !module->Resolve<Gameplay::MergesGame>().IsCompleted())
        session->OnGameFinished(false);
}

// At once: the present level or menu ends for it.
void PimbrelGameplayDebugEntry::PlayDaily(int number)
{
    auto module = _module.lock();
    if (!module)
        return;
    // Set before Finish, because the unload handler reads it. The return above comes first, so
    // that without a module no number is left behind for some later unload to pick up.
    _nextDaily = number;
    // A module without a GameplayToken is taken for the menu, whose token must then be there.
    if (auto level = module->TryResolve<GameplayToken>())
        level->Finish(ModuleResult::NextLevel);
    else
        module->Resolve<MenuToken>().Finish();
}

void PimbrelGameplayDebugEntry::Jump(const std::function<void(ProgressJump&)>& jump)
{
    jump(*_container->Make<ProgressJump>());
    // The jump has saved the profiles by now, so the game boots into the new place.
    Scenes::LoadAlone("Boot");
}

void PimbrelGameplayDebugEntry::Set(BaseCurrencyType currency, int amount)
{
    _wallet->Set(currency, amount, Utilities::EnumText(currency));
}

} // namespace Corvanne::Pimbrel
