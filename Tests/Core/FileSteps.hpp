// Shows a test what the disk looks like between any two steps of a write: that is what a program leaves that is killed
// there. For that, the C library's functions that change files are replaced in the whole test program.
#pragma once

#include <cstdio>
#include <fcntl.h>
#include <functional>
#include <mutex>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace Corvanne::Core {

// While it lives, it calls back before every change of a file by whatever thread; what the callback itself changes
// doesn't count.
class FileSteps {
public:
    explicit FileSteps(std::function<void()> before)
    {
        std::lock_guard lock(_mutex);
        _before = std::move(before);
    }
    ~FileSteps()
    {
        std::lock_guard lock(_mutex);
        _before = nullptr;
    }
    FileSteps(const FileSteps&) = delete;

    // Nothing else changes while the returned lock is held.
    static std::unique_lock<std::mutex> Begin()
    {
        if (_isTelling)
            return {};
        std::unique_lock lock(_mutex);
        _isTelling = true;
        if (_before)
            _before();
        _isTelling = false;
        return lock;
    }

private:
    static inline std::mutex _mutex;
    static inline std::function<void()> _before;
    static inline thread_local bool _isTelling = false;
};

} // namespace Corvanne::Core

extern "C" {
[[gnu::weak]] ssize_t write(int file, const void* data, size_t size)
{
    struct stat about;
    auto step = fstat(file, &about) == 0 && S_ISREG(about.st_mode) ? Corvanne::Core::FileSteps::Begin()
                                                                   : std::unique_lock<std::mutex>();
    return syscall(SYS_write, file, data, size);
}
[[gnu::weak]] int rename(const char* from, const char* to) noexcept
{
    auto step = Corvanne::Core::FileSteps::Begin();
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}
[[gnu::weak]] int remove(const char* path) noexcept
{
    auto step = Corvanne::Core::FileSteps::Begin();
    return unlinkat(AT_FDCWD, path, 0) == 0 ? 0 : unlinkat(AT_FDCWD, path, AT_REMOVEDIR);
}
}
