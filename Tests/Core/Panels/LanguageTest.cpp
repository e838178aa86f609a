/*
 * Checks how the string tables choose a language, fill in the places of a text and let a creative
 * bundle bring its own texts. Each test opens its preferences in its own data folder, so no
 * language saved elsewhere takes part. The tables are loaded first, then a language is selected
 * and the resulting texts are compared.
 */
#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Render/Label.hpp"
#include "Tests/CoreTest.hpp"

#include <cstdlib>

namespace Corvanne::Core {

namespace {

using LanguageTest = CoreTest;

// Null removes the variable, while "" leaves it set but empty; the cases below need both. The
// environment belongs to the whole process, and the last case leaves all three variables unset.
void Set(const char* variable, const char* value) { value ? setenv(variable, value, 1) : unsetenv(variable); }

} // namespace

TEST_F(LanguageTest, TheFirstRunSpeaksTheLanguageOfTheMachine)
{
    Preferences::Open(data.path / "Preferences.json");
    struct Case {
        const char *all, *messages, *lang, *expected;
    };
    // LC_ALL goes before LC_MESSAGES, and that before LANG. An empty value counts as unset, but
    // "C" counts as a choice and gives English even with a German LANG. Region and encoding are
    // dropped: de_AT.UTF-8 becomes de.
    for (auto& [all, messages, lang, expected] :
         {Case{nullptr, nullptr, "de_DE.UTF-8", "de"}, Case{nullptr, "de_AT.UTF-8", "en_US.UTF-8", "de"},
          Case{"de_DE.UTF-8", "en_US.UTF-8", "en_US.UTF-8", "de"}, Case{"", "", "de_DE", "de"},
          Case{"C", nullptr, "de_DE", "en"}, Case{nullptr, nullptr, nullptr, "en"}}) {
        Set("LC_ALL", all);
        Set("LC_MESSAGES", messages);
        Set("LANG", lang);
        StringTables tables;
        tables.Load();
        EXPECT_EQ(tables.SelectedCode().Value(), expected);
    }
}

TEST_F(LanguageTest, AWrongPlaceStaysAsItIsWrittenAndIsToldOnce)
{
    data.Write("Localization/en.json", R"({ "play": "Play {0} {1}" })");
    data.Write("Localization/de.json", R"({ "play": "{1}. {2} spielen" })");
    auto assets = Assets::Folder();
    Assets::SetFolder(data.path);
    Preferences::Open(data.path / "Preferences.json");
    auto container = Container::Create();
    auto& localizer = container->Bind<StringTableLocalizer>();
    container->Build();
    localizer.Tables().Load();
    // The assets folder is shared by the whole process, so it goes back as soon as the tables are
    // read.
    Assets::SetFolder(assets);
    localizer.Tables().Select("de");
    // With two arguments only {0} and {1} exist: {1} becomes 14 and {2} stays. The second round
    // must not add a second error.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(localizer.Translate("play", {"May", 14}), "14. {2} spielen");
    EXPECT_THAT(errors,
                testing::ElementsAre(testing::AllOf(testing::HasSubstr("play in de"), testing::HasSubstr("{2}"))));
    // The only argument is 3, at place 0. A place that is out of range, unnamed, negative or never
    // closed stays as written, and so do stray braces. The errors were compared above, so reports
    // from these formats don't matter.
    for (auto& [format, expected] :
         std::vector<std::pair<std::string, std::string>>{{"{0} {0:plural:star|stars}", "3 stars"},
                                                          {"{1:plural:star|stars} {0}", "{1:plural:star|stars} 3"},
                                                          {"{} {x} {-1} {0}", "{} {x} {-1} 3"},
                                                          {"{0:d}", "3"},
                                                          {"} { {0} {0", "} { 3 {0"}})
        EXPECT_EQ(localizer.PluralFormat(format, {3}), expected);
    container->Dispose();
}

TEST_F(LanguageTest, ABundleSpeaksForItself)
{
    Preferences::Open(data.path / "Preferences.json");
    auto bundle = Orbisk::AssetBundle::FromBytes(R"({ "Components": { "Label": {}, "LocalizedText": { "Key": "sale" },
        "BundledTemplate": {}, "BundleLocalization": { "Texts": {
            "en": { "sale": "Sale", "off": "-{0}%", "button.buy": "Grab it" }, "de": { "sale": "Angebot" } } } },
        "Children": [ { "Children": [ { "Components": { "Label": {}, "LocalizedText": { "Key": "off" } } },
                                      { "Components": { "Label": {}, "LocalizedText": { "Key": "button.buy" } } },
                                      { "Components": { "Label": {}, "LocalizedText": { "Key": "language.name" } } } ] } ]
        })",
                                                 "sale");
    auto container = Container::Create();
    auto& localizer = container->Bind<StringTableLocalizer>();
    container->Build();
    localizer.Tables().Load();
    // The language is selected before the object is made and injected, and every call makes a new
    // object, so no text is left from the previous language.
    auto read = [&](const std::string& language) {
        localizer.Tables().Select(language);
        auto sale = bundle.MakeMainObject();
        sale->InjectAll(*container);
        std::vector<std::string> texts;
        for (auto label : sale->GetAllInChildren<Label>(true))
            texts.push_back(label->Text);
        return texts;
    };
    // "off" and "button.buy" have no German text in the bundle and fall back to its English one;
    // "language.name" isn't in the bundle at all and comes from the game's tables.
    EXPECT_THAT(read("de"), testing::ElementsAre("Angebot", "-{0}%", "Grab it", "Deutsch"));
    EXPECT_THAT(read("en"), testing::ElementsAre("Sale", "-{0}%", "Grab it", "English"));
    EXPECT_THAT(errors, testing::IsEmpty());
    container->Dispose();
}

} // namespace Corvanne::Core
