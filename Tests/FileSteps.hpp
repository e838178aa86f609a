// Shows a test what the disk looks like between any two steps of a write: that is what a program that is killed there
// leaves. For that, FileSteps.cpp replaces the C library's functions that change files in the whole test program.
#pragma once

#include <functional>
#include <mutex>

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
