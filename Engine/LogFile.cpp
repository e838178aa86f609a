/*
 * Appends lines to a log file that is opened at the first write. WriteLine catches what Open and
 * TryWriteLine throw, so a full disk doesn't stop the caller. Lines reads the file back from the
 * length it had when this run opened it.
 */
#include "Engine/LogFile.hpp"

#include "Engine/Application.hpp"
#include "Engine/Log.hpp"
#include "Utilities/SafeFile.hpp"

#include <cerrno>
#include <system_error>

namespace Corvanne {

namespace fs = std::filesystem;

namespace {

void MakeRoom(const fs::path& path)
{
    auto previous = path.string() + ".previous";
    std::error_code error;
    fs::copy_file(path, previous, fs::copy_options::overwrite_existing, error);
    if (error)
        fs::remove(previous, error); // half of it would only fill the disk
    // Happens even if the copy failed: the old text is then lost, but the file stays bounded.
    fs::resize_file(path, 0);
}

} // namespace

fs::path LogFile::Path() const { return Application::DataFolder() / "Logs" / _name; }

void LogFile::WriteLine(std::string_view line)
{
    try {
        TryWriteLine(line);
        _isFailing = false;
    } catch (const std::exception& failure) {
        // Only the first of several failures in a row is reported; a line that succeeds rearms the
        // warning.
        if (!std::exchange(_isFailing, true))
            Log::Warning(failure.what());
    }
}

void LogFile::Open()
{
    auto path = Path();
    fs::create_directories(path.parent_path());
    std::error_code isNew;
    // A missing file sets isNew and is left for open to create.
    if (auto size = fs::file_size(path, isNew); !isNew && size > Longest)
        MakeRoom(path);
    _file.open(path, std::ios::app);
    _begin = fs::exists(path) ? fs::file_size(path) : 0;
}

void LogFile::TryWriteLine(std::string_view line)
{
    if (!_file.is_open())
        Open();
    _file.clear(); // after a failure there may be room again
    _file << line << std::endl;
    if (!_file)
        throw std::system_error(errno, std::generic_category(), "Can't write " + Path().string());
}

std::string LogFile::Lines() const
{
    auto text = _file.is_open() ? Utilities::SafeFile::Read(Path()).value_or("") : "";
    // Without the limit substr would throw if the file had become shorter than _begin.
    return text.substr(std::min<std::size_t>(_begin, text.size()));
}

} // namespace Corvanne
