/*
 * Checks how shipped files and asset references behave when something is missing, cancelled or of
 * the wrong kind: the old value stays, the caller gets an empty result, and a message goes to the
 * log. The fixture points Assets at a temporary folder with a few small files and collects log
 * messages, which the tests then compare. The last test needs no files and covers only how
 * references are read from text and JSON.
 */
#include "Engine/Render/PictureSource.hpp"
#include "SceneUtilities/AssetReferenceExtensions.hpp"
#include "SceneUtilities/EmbeddedAssets.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <SDL2/SDL.h>
#include <gmock/gmock.h>

namespace Corvanne::Utilities {
using testing::ElementsAre;
using testing::HasSubstr;

struct AssetHelpersTest : testing::Test {
    Core::TemporaryFolder assets, device;
    // Read before the constructor body switches the folder, so that the destructor can put the
    // real one back for later tests.
    std::filesystem::path shipped = Assets::Folder();
    std::vector<std::string> log;
    // Declared after log, so it is destroyed first and the callback's target outlives it.
    Subscription listening = Log::Listen([this](LogKind, const std::string& message) { log.push_back(message); });

    AssetHelpersTest()
    {
        Assets::SetFolder(assets.path);
        assets.Write("StreamingAssets/Rates.csv", "EUR;1.1");
        assets.Write("Texts/Terms.txt", "Be kind.");
        assets.Write("Texts/Rules.txt", "Match.");
        assets.Write("Art/Dot.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)");
    }
    ~AssetHelpersTest() override { Assets::SetFolder(shipped); }
};

TEST_F(AssetHelpersTest, AFailedCopyOfAShippedFileKeepsTheOldOne)
{
    // The folder "new" does not exist yet, so the first copy has to create it.
    auto copy = device.path / "new" / "Rates.csv";
    EmbeddedAssets::ExtractFileFromStreamingAssets("Rates.csv", copy).Get();
    EmbeddedAssets::ExtractFileFromStreamingAssets("Missing.csv", copy).Get();
    EXPECT_EQ(SafeFile::Read(copy), "EUR;1.1");
    // The target's parent is a regular file here, so no folder can be made for it and the copy
    // must fail.
    EmbeddedAssets::ExtractFileFromStreamingAssets("Rates.csv", copy / "below a file").Get();
    EXPECT_THAT(log, ElementsAre(HasSubstr("Error extracting file Missing.csv at path " + copy.string() + ". "),
                                 HasSubstr("Error extracting file Rates.csv at path ")));
}

TEST_F(AssetHelpersTest, ReadingAShippedFileNeverThrows)
{
    std::stop_source cancelled;
    cancelled.request_stop();
    EXPECT_EQ(EmbeddedAssets::LoadTextFileFromStreamingAssets("Rates.csv").Get(), "EUR;1.1");
    EXPECT_EQ(EmbeddedAssets::LoadTextFileFromStreamingAssets("Missing.csv").Get(), std::nullopt);
    // The file exists, so only the token, stopped beforehand, can be the reason for the empty
    // result.
    EXPECT_EQ(EmbeddedAssets::LoadTextFileFromStreamingAssets("Rates.csv", cancelled.get_token()).Get(), std::nullopt);
    EXPECT_THAT(log, ElementsAre(HasSubstr("at path Missing.csv. More information -> "),
                                 HasSubstr("at path Rates.csv. More information -> The operation was cancelled.")));
}

TEST_F(AssetHelpersTest, ReferencesToTheWrongKindOfAssetChangeNothing)
{
    Image image;
    Label label;
    AssetReference dot{"Art/Dot.svg"}, terms{"Texts/Terms.txt"}, rules{"Texts/Rules.txt"}, nothing{"Texts/None.txt"};
    AssetReferenceExtensions::SetSpriteReference(image, dot);
    AssetReferenceExtensions::SetSpriteReference(image, terms);
    EXPECT_EQ(image.Sprite.Path, "Art/Dot.svg");
    AssetReferenceExtensions::SetTextReference(label, terms);
    AssetReferenceExtensions::SetTextReference(label, nothing);
    EXPECT_EQ(label.Text, "Be kind.");
    // Other messages may be logged as well, so only these two are required, in any order.
    EXPECT_THAT(
        log, testing::IsSupersetOf({"Texts/Terms.txt is not valid Sprite", "AssetReference is not valid TextAsset"}));

    // The missing file is left out and the second mention of rules adds nothing, which leaves
    // Match. and Be kind. in the order in which they were first named.
    auto texts = AssetReferenceExtensions::LoadAllAssetReferences<std::string>({rules, nothing, terms, rules});
    ASSERT_EQ(texts.size(), 2u);
    EXPECT_EQ(*texts[0] + *texts[1], "Match.Be kind.");
    EXPECT_FALSE(ResourceRef{"Texts/None.txt"}.Load<std::string>());
}

TEST_F(AssetHelpersTest, OneOfSeveralPicturesInADrawingIsFoundByItsName)
{
    assets.Write("Art/Icons.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="30" height="10" viewBox="0 0 30 10">
        <view id="leaf" viewBox="0 0 10 10"/><view id="sky" viewBox="10 0 20 10"/>
        <rect width="10" height="10" fill="#00ff00"/><rect x="10" width="20" height="10" fill="#0000ff"/></svg>)");
    Image image;
    AssetReferenceExtensions::SetSpriteReference(image, CreateAssetReference("Art/Icons.svg:sky"));
    AssetReferenceExtensions::SetSpriteReference(image, CreateAssetReference("Art/Icons.svg:sea"));
    EXPECT_EQ(image.Sprite, Sprite("Art/Icons.svg:sky"));
    // The size is that of the view named sky, not the 30 by 10 of the whole drawing.
    EXPECT_EQ(image.Sprite.NaturalSize(), Vector2(20, 10));
    EXPECT_THAT(log, ElementsAre("Art/Icons.svg:sea is not valid Sprite"));

    auto pixels = PictureSource("sky", Assets::Text("Art/Icons.svg:sky")).Make(4);
    auto rows = static_cast<std::uint8_t*>(pixels->pixels);
    // Four by two pixels are a fifth of the 20 by 10 view, read from column and row 1 on. All must
    // be opaque blue; green would mean that the leaf part had got into the picture.
    for (int y = 1; y <= 2; ++y)
        for (int x = 1; x <= 4; ++x) {
            // Rows are pitch bytes apart, which can be more than width times four.
            auto pixel = rows + y * pixels->pitch + x * 4;
            EXPECT_THAT(std::vector(pixel, pixel + 4), ElementsAre(0, 0, 255, 255)) << x << ", " << y;
        }
}

TEST(AssetReference, TextFormsAreReadWithOrWithoutAPart)
{
    // Empty pieces between colons are skipped, so "a::b" reads like "a:b" and ":b" gives b as the
    // guid. Anything after the second piece is dropped, as the c in "a:b:c" is.
    struct {
        const char *text, *guid, *part;
    } cases[] = {{"", "", ""},       {"::", "", ""},      {"a", "a", ""}, {"a:b", "a", "b"},
                 {"a::b", "a", "b"}, {"a:b:c", "a", "b"}, {":b", "b", ""}};
    for (auto& c : cases)
        EXPECT_EQ(CreateAssetReference(c.text), (AssetReference{c.guid, c.part})) << c.text;
    // A part without a guid is not kept.
    EXPECT_EQ(CreateAssetReference("", "b"), AssetReference());
    // Starts filled in, to show that a JSON value of the wrong kind clears the reference and does
    // not leave the old one.
    AssetReference read{"old", "one"};
    JsonReader("test").Read(Json(7), read);
    EXPECT_EQ(read, AssetReference());
}

} // namespace Corvanne::Utilities
