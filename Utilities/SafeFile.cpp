/*
 * Writes go to a temporary file that is flushed, closed and then renamed over the target, so the
 * target's name never stands for half a file. A Set splits this in two: Add() does the slow part
 * that may run out of room, Replace() only renames, and the destructor deletes the temporaries
 * still listed. Callers who need the renames themselves on the disk must call FlushFolder()
 * afterwards.
 */
#include "Utilities/SafeFile.hpp"

#include <cerrno>
#include <fcntl.h>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace Corvanne::Utilities {

namespace {

[[noreturn]] void Fail(std::string_view what, const std::filesystem::path& path)
{
    // Copied first, because building the message may change errno.
    auto error = errno;
    throw std::system_error(error, std::generic_category(), std::string(what) + " " + path.string());
}

class OpenFile {
public:
    OpenFile(const std::filesystem::path& path, int flags) : _descriptor(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { Close(); }

    explicit operator bool() const { return _descriptor >= 0; }
    int Descriptor() const { return _descriptor; }
    // Forgets the descriptor as it closes it, so the destructor won't close it again after an
    // explicit call.
    bool Close() { return _descriptor < 0 || close(std::exchange(_descriptor, -1)) == 0; }

private:
    int _descriptor;
};

void WriteFlushed(const std::filesystem::path& path, std::string_view content)
{
    OpenFile file(path, O_WRONLY | O_CREAT | O_TRUNC);
    if (!file)
        Fail("Can't open", path);
    // A write may take only part of the content or be interrupted; the loop goes on with what is
    // left.
    while (!content.empty()) {
        auto written = write(file.Descriptor(), content.data(), content.size());
        if (written < 0 && errno != EINTR)
            Fail("Can't write", path);
        if (written > 0)
            content.remove_prefix(static_cast<std::size_t>(written));
    }
    // Without the flush a power cut could leave the new name with no content behind it.
    if (fsync(file.Descriptor()) != 0 || !file.Close())
        Fail("Can't write", path);
}

void MakeFolderOf(const std::filesystem::path& path)
{
    std::error_code error;
    if (path.has_parent_path())
        std::filesystem::create_directories(path.parent_path(), error);
    if (error)
        throw std::system_error(error, "Can't create " + path.parent_path().string());
}

// Turns save.json into save.json.new in the same folder, because a rename can't cross file
// systems.
std::filesystem::path TemporaryOf(std::filesystem::path path) { return path += ".new"; }

} // namespace

void SafeFile::Write(const std::filesystem::path& path, std::string_view content,
                     const std::filesystem::path& temporary)
{
    // Only the target's folder is made; that of the temporary file must exist already, on the same
    // file system.
    MakeFolderOf(path);
    try {
        WriteFlushed(temporary, content);
        if (rename(temporary.c_str(), path.c_str()) != 0)
            Fail("Can't replace", path);
    } catch (...) {
        unlink(temporary.c_str()); // a full disk needs every byte
        throw;
    }
}

void SafeFile::Write(const std::filesystem::path& path, std::string_view content)
{
    Write(path, content, TemporaryOf(path));
}

void SafeFile::Set::Add(const std::filesystem::path& path, std::string_view content)
{
    MakeFolderOf(path);
    // Listed before the write, so that the destructor also removes a half-written temporary file.
    _paths.push_back(path);
    WriteFlushed(TemporaryOf(path), content);
}

void SafeFile::Set::Replace()
{
    // A path leaves the list only after its rename. If one fails, those already renamed stay
    // replaced and the rest keep their old content.
    while (!_paths.empty()) {
        if (rename(TemporaryOf(_paths.back()).c_str(), _paths.back().c_str()) != 0)
            Fail("Can't replace", _paths.back());
        _paths.pop_back();
    }
}

SafeFile::Set::~Set()
{
    for (auto& path : _paths)
        unlink(TemporaryOf(path).c_str());
}

void SafeFile::FlushFolder(const std::filesystem::path& folder)
{
    OpenFile entries(folder, O_RDONLY | O_DIRECTORY);
    if (!entries || fsync(entries.Descriptor()) != 0)
        Fail("Can't flush", folder);
}

std::optional<std::string> SafeFile::Read(const std::filesystem::path& path, std::size_t largest)
{
    OpenFile file(path, O_RDONLY | O_NONBLOCK);         // a pipe would wait for its other end
    if (!file && (errno == ENOENT || errno == ENOTDIR)) // a file in the place of its folder
        return std::nullopt;
    if (!file)
        Fail("Can't open", path);
    struct stat state{};
    if (fstat(file.Descriptor(), &state) != 0)
        Fail("Can't read", path);
    auto size = static_cast<std::size_t>(state.st_size); // some files of the system have more, without an end
    // Here errno carries the verdict: 0 means an ordinary file within the limit, and a size equal
    // to the limit passes.
    errno = S_ISDIR(state.st_mode) ? EISDIR : !S_ISREG(state.st_mode) ? EINVAL : size > largest ? EFBIG : 0;
    if (errno)
        Fail("Can't read", path);
    std::string content;
    char block[16384];
    // Ends at the size found above, or earlier if the file has shrunk; 20000 bytes take at least
    // two reads.
    while (content.size() < size) {
        auto count = read(file.Descriptor(), block, sizeof block);
        if (count == 0)
            break;
        if (count < 0 && errno != EINTR)
            Fail("Can't read", path);
        if (count > 0)
            content.append(block, static_cast<std::size_t>(count));
    }
    return content;
}

} // namespace Corvanne::Utilities
