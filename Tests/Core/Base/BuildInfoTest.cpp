/*
 * Loads build descriptions from JSON text and checks what BuildInfo then reports. Reading is all
 * or nothing: one bad member makes the whole description invalid and a development build.
 */
#include "Core/Base/Services/BuildInfo.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

struct BuildInfoTest : CoreTest {
    // What was loaded is static and would otherwise carry over into the next test.
    ~BuildInfoTest() override { BuildInfo::Forget(); }
};

TEST_F(BuildInfoTest, TheShippedFileDescribesARelease)
{
    EXPECT_TRUE(BuildInfo::IsValid());
    EXPECT_EQ(BuildInfo::Type(), BuildType::Release);
    EXPECT_TRUE(IsStore(BuildInfo::Distributor()));
}

TEST_F(BuildInfoTest, ReadsNamesAndNumbersAndSplitsSubmodules)
{
    // The run number is the largest 64-bit value, which a double couldn't hold exactly. In the
    // submodules a written backslash and n become a line break, and the empty part between two
    // bars is kept.
    BuildInfo::Load(
        R"({"VERSION": "1.8.0", "BUILD_TYPE": 1, "ENVIRONMENT": "Production", "RUN_ID": 18446744073709551615,
                        "SUBMODULES": "board|menu\\nold||sounds"})");
    EXPECT_TRUE(BuildInfo::IsValid());
    EXPECT_EQ(BuildInfo::Type(), BuildType::Release);
    EXPECT_EQ(BuildInfo::Environment(), Environment::Production);
    EXPECT_EQ(BuildInfo::RunId(), ~0ull);
    EXPECT_THAT(BuildInfo::Submodules(), testing::ElementsAre("board", "menu\nold", "", "sounds"));
}

TEST_F(BuildInfoTest, AnythingWrongMakesADevelopmentBuild)
{
    for (auto text : {"", "{", "[]", R"({"BUILD_TYPE": "Release", "COLOUR": "red"})",
                      R"({"BUILD_TYPE": "Release", "NUMBER": "many"})", R"({"BUILD_TYPE": "Release", "NUMBER": null})",
                      R"({"BUILD_TYPE": "Finished"})"}) {
        BuildInfo::Load(text);
        EXPECT_FALSE(BuildInfo::IsValid()) << text;
        EXPECT_EQ(BuildInfo::Type(), BuildType::Development) << text;
        EXPECT_EQ(BuildInfo::Version(), "0.0.0-d") << text;
    }
    // An empty object is valid, unlike empty text; it merely falls back to a development build.
    BuildInfo::Load("{}");
    EXPECT_TRUE(BuildInfo::IsValid());
    EXPECT_EQ(BuildInfo::Type(), BuildType::Development);
}

} // namespace Corvanne::Core
