#include "Engine/Application.hpp"

#include <cstdlib>
#include <memory>

namespace Corvanne::Engine {

namespace {

struct ApplicationState {
    std::filesystem::path dataFolder;
    Property<bool> focus{true};
    Property<bool> paused;
    Subject<> quitting;
    bool isQuitting = false;
};

std::unique_ptr<ApplicationState>& State()
{
    static auto state = std::make_unique<ApplicationState>();
    return state;
}

std::filesystem::path DefaultDataFolder()
{
    if (auto folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / Application::ProductName();
    auto home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share" / Application::ProductName();
}

} // namespace

std::filesystem::path Application::DataFolder()
{
    auto& folder = State()->dataFolder;
    if (folder.empty())
        folder = DefaultDataFolder();
    return folder;
}

void Application::SetDataFolder(std::filesystem::path folder) { State()->dataFolder = std::move(folder); }

const Property<bool>& Application::Focus() { return State()->focus; }
const Property<bool>& Application::Paused() { return State()->paused; }
void Application::SetFocus(bool focus) { State()->focus = focus; }
void Application::SetPaused(bool paused) { State()->paused = paused; }

Subject<>& Application::Quitting() { return State()->quitting; }
bool Application::IsQuitting() { return State()->isQuitting; }

void Application::Quit()
{
    if (!std::exchange(State()->isQuitting, true))
        State()->quitting.Publish();
}

void Application::Reset() { State() = std::make_unique<ApplicationState>(); }

} // namespace Corvanne::Engine
