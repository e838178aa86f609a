/*
 * Locks a folder for one run and passes links between runs over a local socket. Begin tries the
 * lock and, while another run holds it, offers that run the link through HandOver. The holder,
 * after Listen, answers in TakeLinks at each frame's start and whenever Resting reports. Both
 * sides derive the same Door from the open folder, so TryLock has to come first.
 */
#include "Engine/SingleRun.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <thread>
#include <unistd.h>

namespace Corvanne {

namespace {

using Clock = std::chrono::steady_clock;

constexpr std::chrono::milliseconds Pause(50);
// HandOver cuts longer links off here; the receiver has room for one byte more, the greeting.
constexpr std::size_t LongestLink = 4096;
// Before the link, since an empty message would mean that nobody is there.
constexpr char Greeting = '>';

// The door of the program that holds a folder. It has no file, so nothing is left of it when the program is killed.
struct Door {
    sockaddr_un address{.sun_family = AF_UNIX};
    socklen_t length = 0;

    explicit Door(int folder)
    {
        // Device and inode name the folder itself, so different paths to it lead to the same door.
        struct stat info{};
        fstat(folder, &info);
        auto name = fmt::format("{}/{:x}-{:x}", Application::Identifier(), info.st_dev, info.st_ino);
        // The zero byte left in front makes the name an abstract one, without a file. Such a name
        // ends by length, not by a zero, so length must count exactly its bytes.
        name.copy(address.sun_path + 1, sizeof address.sun_path - 1);
        length = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 + name.size());
    }
    const sockaddr* Address() const { return reinterpret_cast<const sockaddr*>(&address); }
};

struct Connection {
    int socket;
    ~Connection() { close(socket); }

    void WaitAtMost(int milliseconds) const
    {
        timeval patience{milliseconds / 1000, milliseconds % 1000 * 1000};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    }
    // Abstract names have no file permissions, so both sides compare the user instead.
    bool IsOfThisUser() const
    {
        ucred other{};
        socklen_t size = sizeof other;
        return getsockopt(socket, SOL_SOCKET, SO_PEERCRED, &other, &size) == 0 && other.uid == getuid();
    }
};

} // namespace

SingleRun::~SingleRun()
{
    // Closing the lock's descriptor also frees the folder.
    for (auto descriptor : {_door, _lock})
        if (descriptor >= 0)
            close(descriptor);
}

bool SingleRun::TryLock()
{
    if (_lock < 0) {
        std::error_code ignored; // where there can be no folder, nothing can be overwritten either
        std::filesystem::create_directories(_folder, ignored);
        _lock = open(_folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    }
    // Some disks know no locks.
    return _lock < 0 || flock(_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

bool SingleRun::HandOver(const std::string& link) const
{
    Connection running{socket(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0)};
    Door door(_lock);
    auto message = Greeting + link.substr(0, LongestLink);
    char answer = 0;
    running.WaitAtMost(2000); // out of sight it looks once a second
    // Connecting succeeds as soon as the other run listens; only its answer proves that the link
    // was taken.
    return connect(running.socket, door.Address(), door.length) == 0 && running.IsOfThisUser() &&
           send(running.socket, message.data(), message.size(), MSG_NOSIGNAL) > 0 &&
           recv(running.socket, &answer, 1, 0) == 1;
}

bool SingleRun::Begin(const std::optional<std::string>& link, std::chrono::milliseconds patience)
{
    // The lock is tried anew each round, so a run that ends meanwhile leaves the folder to this
    // one. Even without patience there is one try.
    for (auto end = Clock::now() + patience; !TryLock(); std::this_thread::sleep_for(Pause)) {
        if (link && HandOver(*link))
            return false;
        if (Clock::now() > end)
            throw std::runtime_error(fmt::format("Another {} uses {}", Application::ProductName(), _folder.string()));
    }
    return true;
}

void SingleRun::Listen(std::function<void(const std::string& link)> take)
{
    if (_lock < 0)
        return;
    _take = std::move(take);
    // Non-blocking, so that TakeLinks ends its loop when nobody is waiting instead of stopping the
    // frame.
    _door = socket(AF_UNIX, SOCK_SEQPACKET | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    Door door(_lock);
    if (bind(_door, door.Address(), door.length) != 0 || listen(_door, 8) != 0)
        return Log::Warning(fmt::format("Later starts won't be heard: {}", std::strerror(errno)));
    _watches += FrameLoop::Every(FramePhase::Start, [this] { TakeLinks(); });
    _watches += Application::Resting().Subscribe([this] { TakeLinks(); });
}

void SingleRun::TakeLinks() const
{
    for (int caller; (caller = accept4(_door, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        Connection second{caller};
        // The accepted socket does block, so a silent caller may hold up the frame, but for 100 ms
        // at most.
        second.WaitAtMost(100);
        std::string message(LongestLink + 1, '\0');
        auto size = second.IsOfThisUser() ? recv(caller, message.data(), message.size(), 0) : 0;
        if (size <= 0)
            continue;
        message.resize(static_cast<std::size_t>(size));
        // A lone greeting comes from a start with an empty link: nothing to take, but the window
        // still comes forward.
        if (message.size() > 1)
            _take(message.substr(1));
        Application::ComeToFront(); // after the link, so that whoever hears of the player's return knows it
        send(caller, &Greeting, 1, MSG_NOSIGNAL);
    }
}

} // namespace Corvanne
