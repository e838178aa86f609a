#include "Game/Walk/Watchdog.hpp"

#include <algorithm>
#include <array>
#include <csignal>
#include <unistd.h>

namespace Corvanne::Pimbrel {

namespace {

// A signal's handler may do next to nothing, so the words lie ready.
std::array<char, 300> last;
std::size_t length = 0;

void Bark(int)
{
    constexpr std::string_view complaint = "The game hangs after ";
    if (write(STDERR_FILENO, complaint.data(), complaint.size()) < 0 || write(STDERR_FILENO, last.data(), length) < 0)
        _exit(2);
    _exit(1);
}

} // namespace

void Watchdog::Feed(std::string_view doing)
{
    length = std::min(doing.size(), last.size());
    std::copy_n(doing.begin(), length, last.begin());
    std::signal(SIGALRM, Bark);
    alarm(Patience);
}

} // namespace Corvanne::Pimbrel
