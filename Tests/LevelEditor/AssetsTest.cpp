#include "Engine/Assets/Assets.hpp"
#include "Engine/Motion/AnimatorController.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Engine/Sound/AudioClip.hpp"
#include "LevelEditor/Files/ParseCSV.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

void Load(const std::string& path)
{
    if (path.starts_with("Scenes/") || path.starts_with("Templates/"))
        Templates::Make(path);
    else if (path.starts_with("Animators/"))
        AnimatorController::LoadAsset(path);
    else if (path.ends_with(".json"))
        Assets::Json(path);
    else if (path.ends_with(".svg"))
        EXPECT_TRUE(Sprite(path).At({32, 32})) << path;
    else if (path.ends_with(".wav") || path.ends_with(".ogg"))
        EXPECT_GT(AudioClip::LoadAsset(path)->Length(), 0) << path;
    else if (path.ends_with(".csv"))
        EXPECT_FALSE(
            (LevelEditor::ParseCSV::ParseEnum<Gameplay::SkinType, LevelEditor::AvailableSkins>(Assets::PathOf(path)))
                .empty())
            << path;
    else if (path.starts_with("Pages/") || path.ends_with(".md"))
        EXPECT_FALSE(Assets::Text(path).empty()) << path; // for the browser, and for whoever writes offers
    else
        ADD_FAILURE() << path << ": nothing in the game reads files of this kind";
}

} // namespace

// The log must stay free of errors too: the fixture sees to that.
TEST_F(GameTest, EveryAssetCanBeLoaded)
{
    WaitForBoard(); // the start has read all configurations
    for (auto& path : Assets::List(""))
        EXPECT_NO_THROW(Load(path)) << path;
}

} // namespace Corvanne::Pimbrel
