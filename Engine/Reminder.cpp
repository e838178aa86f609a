#include "Engine/Reminder.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <string_view>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Corvanne {

namespace {

// Older programs know no clicks. Where there is none, the line in the log has to do.
constexpr auto Script = R"(command -v notify-send >/dev/null || exit
case $(notify-send --help) in *--action*) set -- --action="default=$0" "$@" ;; esac
exec notify-send "$@")";

} // namespace

Reminder::Reminder(const std::string& title, const std::string& text, std::function<void()> clicked)
    : _clicked(std::move(clicked))
{
    int ends[2];
    if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0)
        return;
    _answer = ends[0];
    std::string words[] = {
        "sh", "-c",  Script, Application::ProductName(), "--app-name=" + Application::ProductName(), "--icon=pimbrel",
        "--", title, text};
    std::vector<char*> arguments;
    for (auto& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    // A game that was started in the background of a script would hand on that it ignores this signal.
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    sigset_t interrupt;
    sigemptyset(&interrupt);
    sigaddset(&interrupt, SIGINT);
    posix_spawnattr_setsigdefault(&attributes, &interrupt);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGDEF);
    if (posix_spawnp(&_program, arguments[0], &actions, &attributes, arguments.data(), environ) != 0)
        _program = 0;
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    _watches += FrameLoop::Every(FramePhase::Start, [this] { Look(); });
    _watches += Application::Resting().Subscribe([this] { Look(); });
}

void Reminder::Look()
{
    char word[16];
    auto size = read(_answer, word, sizeof word);
    if (size < 0) // nobody has answered yet
        return;
    End();
    if (std::string_view(word, static_cast<std::size_t>(size)).starts_with("default"))
        std::exchange(_clicked, nullptr)(); // may end this object
}

void Reminder::End()
{
    _watches.Clear();
    if (_answer >= 0)
        close(std::exchange(_answer, -1));
    auto program = std::exchange(_program, 0);
    if (program == 0)
        return;
    // It takes the notification from the screen first, for which a desktop may need its time.
    kill(program, SIGINT);
    std::thread([program] { waitpid(program, nullptr, 0); }).detach();
}

} // namespace Corvanne
