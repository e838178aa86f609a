// The debug menu's editors of settings, with the settings that are shipped.
#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Core/Base/Analytics/AnalyticsConfig.hpp"
#include "Core/Base/Audio/AudioConfig.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Config/DeclaredItems.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Engine/Application.hpp"
#include "Engine/Container/GuiPages.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Configs/TasksConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Tests/CoreTest.hpp"

#include <imgui.h>

namespace Corvanne::Pimbrel {

using testing::UnorderedElementsAreArray;

// Shows one settings section in an offscreen application and works it as a player would, by
// touching labels and typing. Show fills the section and makes its drawer; from then on each frame
// calls GuiRender, which draws the section and adds up the edits. The tests compare the config
// before and after.
struct SettingsEditorsTest : Core::CoreTest, IGuiRenderable {
    // Borrowed from the caller of Show, who has to keep the config alive while frames run. It is
    // null until then, and GuiRender does not check it, so no frame may run before the first Show.
    Core::ConfigSection* section = nullptr;
    std::unique_ptr<Core::IConfigSectionDrawer> drawer;
    Utilities::Prefs prefs{"Test"};
    Subscription page;
    // The sum of what DrawInternal returned over all frames; 0 means that no frame reported a
    // change.
    int edits = 0;

    SettingsEditorsTest()
    {
        Application::Start(
            {.Width = 380, .Height = 800, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        page = GuiPages::Add(*this);
    }
    ~SettingsEditorsTest() override
    {
        // The page goes first, so that nothing can call GuiRender once the application stops and
        // the drawer is destroyed.
        page.Dispose();
        Application::Stop();
    }

    template <class T>
    void Show(T& config)
    {
        // This overwrites what the caller has put into the config, so a test that needs other
        // values sets them after Show and runs frames again.
        Core::ConfigHelper::PopulateFromCatalogTo(config);
        section = &config;
        drawer = Core::IConfigSectionDrawer::MakeFor(config);
        Frames();
    }
    void GuiRender() override
    {
        // ImGui applies these two calls only to the next Begin, so they are repeated in every
        // frame.
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({GuiPass::Width, 800});
        ImGui::Begin(section->Name().c_str(), nullptr, ImGuiWindowFlags_NoDecoration);
        edits += drawer->DrawInternal(prefs, *section);
        // Opens every fold that ImGui has stored for this window so far. It takes effect in the
        // next frame, and folds inside a fold come into being only once the outer one is open, so
        // it is repeated each time. It has to stand before End, while the window is still the
        // current one.
        if (opensAll)
            ImGui::GetStateStorage()->SetAllInt(true);
        // A positive scroll range would mean that the content is wider than the window.
        EXPECT_LE(ImGui::GetScrollMaxX(), 0) << section->Name() << " is too wide";
        ImGui::End();
    }
    static void Frames()
    {
        // Several frames, because a touch, the answer of the widget and the new layout do not all
        // fall into one.
        for (int i = 0; i < 5; ++i)
            Application::Frame();
    }
    void Type(const char* label, const char* text)
    {
        Tap(label);
        EventSystem::EnterText(text);
        Frames();
        // Return closes the entry; the text had its own frames before that.
        EventSystem::PressKey(Key::Return);
        Frames();
    }
    void Tap(const char* label)
    {
        // A label that is not on the screen makes value() throw, so the test stops here instead of
        // touching a wrong place.
        auto place = GuiPass::Find(label).value();
        EventSystem::Touch(TouchKind::Down, 0, place);
        EventSystem::Touch(TouchKind::Up, 0, place);
        Frames();
    }
    bool opensAll = false;
};

TEST_F(SettingsEditorsTest, LookingChangesNothing)
{
    // Folded parts are not drawn and would escape the check, so everything is opened.
    opensAll = true;
    // Flags kept in Prefs are out of reach of ImGui's storage, so they are switched on here for
    // every category and sound, and below for the analytics drivers.
    Utilities::Prefs sounds("SoundConfig");
    for (auto& [category, known] : Core::DeclaredItems::Known().Sounds) {
        sounds.SetBool(category, true);
        for (auto& sound : known.Members)
            sounds.SetBool(sound, true);
    }
    for (auto driver : {"Firebase", "Orbisk", "AppMetrica", "Facebook"})
        prefs.SetBool("AnalyticsConfigDrawer." + std::string(driver), true);
    auto look = [this]<class T>(T config) {
        Core::ConfigHelper::PopulateFromCatalogTo(*config);
        // Taken after the catalog has been read, because Show reads it again. Any difference found
        // later then comes from the drawing and not from the loading.
        auto before = Utilities::JsonWriter().Write(*config);
        Show(*config);
        EXPECT_EQ(edits, 0) << config->Name();
        EXPECT_EQ(Utilities::JsonWriter().Write(*config), before) << config->Name();
    };
    look(std::make_shared<Core::CommonConfig>());
    look(std::make_shared<Core::AudioConfig>());
    look(std::make_shared<Core::AnalyticsConfig>());
    look(std::make_shared<Core::QuellonConfig>());
    look(std::make_shared<Core::SocialConfig>());
    look(std::make_shared<DailyChallengeConfig>());
    look(std::make_shared<MergesConfig>());
    look(std::make_shared<PanelsConfig>());
    look(std::make_shared<PimbrelGameplayConfig>());
    look(std::make_shared<PimbrelSessionConfig>());
    look(std::make_shared<ProgressConfig>());
    look(std::make_shared<TasksConfig>());
    look(std::make_shared<TutorialConfig>());
}

// Whatever no enumeration names would be gone after the first edit.
TEST_F(SettingsEditorsTest, TheShippedSettingsHoldExactlyWhatTheCodeKnows)
{
    auto common = std::make_shared<Core::CommonConfig>();
    Show(*common);
    auto& known = Core::DeclaredItems::Known();
    auto expectNames = [](const auto& settings, const std::map<std::string, Core::DeclaredItems::Items>& items) {
        Core::DeclaredItems::Names names, declared;
        for (auto& entry : settings)
            names.push_back(entry.Name);
        for (auto& [enumeration, members] : items)
            declared.insert(declared.end(), members.Members.begin(), members.Members.end());
        // Compares in any order but counts duplicates, so a name that is configured twice fails as
        // well.
        EXPECT_THAT(names, UnorderedElementsAreArray(declared));
    };
    expectNames(common->Currencies, known.Currencies);
    expectNames(common->NonConsumables, known.NonConsumables);
    expectNames(common->Collections, known.Collections);

    auto audio = std::make_shared<Core::AudioConfig>();
    Show(*audio);
    std::set<std::string> configured, declared;
    for (auto& category : audio->Categories)
        for (auto& sound : category.SoundPropertyContainers)
            configured.insert(category.Category + "." + sound.Name);
    for (auto& [category, sounds] : known.Sounds)
        for (auto& sound : sounds.Members)
            declared.insert(category + "." + sound);
    std::vector<std::string> unmatched;
    // The algorithm needs sorted input, which std::set provides. The result holds whatever stands
    // on one side only, a sound without settings as well as settings without a sound, so a failure
    // prints the names.
    std::ranges::set_symmetric_difference(configured, declared, std::back_inserter(unmatched));
    EXPECT_THAT(unmatched, testing::IsEmpty());
}

TEST_F(SettingsEditorsTest, AnEventIsHeldBackWholeOrInPart)
{
    auto config = std::make_shared<Core::AnalyticsConfig>();
    Show(*config);
    auto& events = config->FirebaseDriverData.EventsData;
    // An entry for an event that the code does not declare. The first edit drops it, which is why
    // one event is left after the tap and not two.
    events = {{"gone_from_the_code", {}, true}};
    Tap("Firebase");
    Tap("app_launch");
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events.begin()->Name, "app_launch");
    EXPECT_TRUE(events.begin()->FullyDisabled);
    // The second tap takes the whole entry away instead of leaving one that disables nothing.
    Tap("app_launch");
    EXPECT_TRUE(events.empty()) << "holds nothing back";
    Tap("first_launch");
    ASSERT_EQ(events.size(), 1u);
    EXPECT_THAT(events.begin()->DisabledParams, testing::ElementsAre("first_launch"));
}

TEST_F(SettingsEditorsTest, AnEditLeavesOneEntryForEachThingThatAWalletHolds)
{
    auto config = std::make_shared<Core::CommonConfig>();
    Show(*config);
    const auto count = config->Currencies.size();
    // A copy, since the list it comes from is replaced below.
    auto coins = config->Currencies.front();
    coins.OtherIcons = {{"shop", {"coin.svg", "small"}}};
    Core::CurrencySettings unknown;
    unknown.Name = "pearls";
    config->Currencies = {unknown, coins};
    Frames();
    // Drawing alone leaves the list at two entries; only an edit rebuilds it.
    EXPECT_EQ(config->Currencies.size(), 2u);
    Type("Default:", "250");
    // The edit drops the unknown pearls, adds the currencies that were missing and moves coins
    // from second to first place. The icons set above have to survive this.
    ASSERT_EQ(config->Currencies.size(), count);
    EXPECT_EQ(config->Currencies[0].Name, "coins");
    EXPECT_EQ(config->Currencies[0].Default, 250);
    EXPECT_EQ(config->Currencies[0].OtherIcons.at("shop").SubObjectName, "small");
}

TEST_F(SettingsEditorsTest, TheBoardIsPaintedCellByCell)
{
    auto config = std::make_shared<MergesConfig>();
    config->InitialValues = {};
    Show(*config);
    // Emptied once more, because Show has filled the config from the catalog.
    config->InitialValues = {};
    Frames();
    Tap("None");
    ASSERT_EQ(config->InitialValues.Cells.size(), 1u);
    EXPECT_EQ(config->InitialValues.Cells[0].back().CellType, Gameplay::CellType::Void) << "of the top row";
    Tap("VD");
    Tap("FeatType");
    Tap("EM");
    EXPECT_EQ(config->InitialValues.Cells[0].back().FeatType, Gameplay::FeatType::SecretItem);
    EXPECT_TRUE(GuiPass::Find("EM(Secret)"));
    // Four taps add up to three edits, and the frames that merely redraw add none.
    EXPECT_EQ(edits, 3);
}

} // namespace Corvanne::Pimbrel
