/*
 * Writes to regular files, renames and removals take the FileSteps lock first and then ask the
 * kernel directly, which avoids coming back into the replaced functions.
 */
#include "Tests/FileSteps.hpp"

#include <cstdio>
#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

extern "C" {
ssize_t write(int file, const void* data, size_t size)
{
    struct stat about;
    // Output to a console or a pipe is no change of the disk, so it gets an empty lock.
    auto step = fstat(file, &about) == 0 && S_ISREG(about.st_mode) ? Corvanne::Core::FileSteps::Begin()
                                                                   : std::unique_lock<std::mutex>();
    return syscall(SYS_write, file, data, size);
}
int rename(const char* from, const char* to) noexcept
{
    auto step = Corvanne::Core::FileSteps::Begin();
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}
int remove(const char* path) noexcept
{
    auto step = Corvanne::Core::FileSteps::Begin();
    return unlinkat(AT_FDCWD, path, 0) == 0 ? 0 : unlinkat(AT_FDCWD, path, AT_REMOVEDIR);
}
}
