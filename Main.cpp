// The game. Without options it opens a window and plays; the options are for people who work on it.
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/PictureSource.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/SingleRun.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Utilities/Random.hpp"

#include <SDL2/SDL_video.h>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fmt/format.h>
#include <string>

using namespace Corvanne;

namespace {

constexpr const char* Usage = R"(pimbrel                      plays the game
  --editor                   opens the level editor instead
  --assets FOLDER            uses another copy of Assets/
  --walk FILE                plays a written walk without a display and with stepped time
  --debug                    is a development build: F8 opens the debug menu
  --from LINE                begins the walk at that line
  --data DIR                 keeps the player's files there
  --link ADDRESS             has been started by that link
  --size WIDTHxHEIGHT        of the window in pixels
)";

struct Options : ApplicationOptions {
    std::string Walk;
    std::string Link;
    int FirstLine = 1;
    bool Editor = false;
    bool Debug = false;
};

// False after saying what was wrong.
bool Read(int count, char** arguments, Options& options)
{
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--editor") {
            options.Editor = true;
            continue;
        }
        if (name == "--debug") {
            options.Debug = true;
            continue;
        }
        const char* value = i + 1 < count ? arguments[++i] : nullptr;
        if (!value && name == "--link") // so the start menu writes it
            continue;
        if (value && name == "--walk")
            options.Walk = value;
        else if (value && name == "--from")
            options.FirstLine = std::atoi(value);
        else if (value && name == "--data")
            options.DataFolder = value;
        else if (value && name == "--link")
            options.Link = value;
        else if (value && name == "--assets")
            Assets::SetFolder(value);
        else if (!value || name != "--size" || std::sscanf(value, "%dx%d", &options.Width, &options.Height) != 2) {
            std::fputs(Usage, stderr);
            return false;
        }
    }
    return true;
}

// The editor is made for a desk: a broad window, whose border can be drawn to any size.
void PrepareDesk(Options& options)
{
    options.Title = "Pimbrel level editor";
    options.Narrowest = 1.25f;
    options.Broadest = 3;
    options.Shape = 16.f / 9;
}

// Two games would overwrite each other's saved files, two editors each other's boards. A game and an editor don't.
std::filesystem::path FolderOfItsOwn(const Options& options)
{
    if (!options.DataFolder.empty())
        Application::SetDataFolder(options.DataFolder);
    return options.Editor ? Assets::Folder() : Application::DataFolder();
}

void ShowIcon()
{
    constexpr auto picture = "Art/Tiles/cell_donut_01.svg";
    auto icon = PictureSource(picture, Assets::Text(picture)).Make(128);
    SDL_SetWindowIcon(Renderer::Window(), icon.get());
}

} // namespace

int main(int count, char** arguments)
{
    if (count == 2 && std::strcmp(arguments[1], "--help") == 0) {
        std::fputs(Usage, stdout);
        return 0;
    }
    Options options;
    if (!Read(count, arguments, options))
        return 2;
    options.Offscreen = options.SteppedTime = !options.Walk.empty();
    if (!options.Walk.empty()) // it goes the same way each time, and another way after each new start
        Utilities::Random::RepeatChance(static_cast<std::uint64_t>(options.FirstLine));
    if (options.Editor)
        PrepareDesk(options);
    else
        options.FirstPicture = "Art/UI/splash.svg";
    if (options.Debug)
        Core::BuildInfo::BeDevelopment();
    bool held = true;
    SingleRun run(FolderOfItsOwn(options));
    try {
        // A walk has to be played here, or not at all.
        if (!run.Begin(options.Walk.empty() ? std::optional(options.Link) : std::nullopt)) {
            fmt::print("{} is running already and comes to the front.\n", options.Title);
            return 0;
        }
        Application::Start(options);
        if (!options.Editor && Assets::AreInstalled())
            Detach(Aside::Do(Assets::KeepAll));
        if (!options.Walk.empty())
            Walkthrough::SetClock();
        Application::OpenLink(options.Link);
        if (!options.Offscreen)
            ShowIcon();
        Scenes::Load(options.Editor ? "LevelEditor" : "Boot");
        run.Listen(Application::OpenLink);
        if (options.Walk.empty())
            Application::Run();
        else
            held = Walkthrough::Play(options.Walk, options.FirstLine);
        Application::Stop();
        Aside::End();
    } catch (const std::exception& exception) {
        fmt::print(stderr, "{}\n", exception.what());
        if (Renderer::IsRunning() && !options.Offscreen) // whoever started it by its icon reads no terminal
            Application::Alert(exception.what());
        return 1;
    }
    return held ? 0 : 1;
}
