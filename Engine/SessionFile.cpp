/*
 * Writes a run's lines to its file, opened at the first of them, and keeps write failures from the
 * caller.
 */
#include "Engine/SessionFile.hpp"

#include "Engine/Application.hpp"
#include "Engine/Log.hpp"

#include <cerrno>
#include <system_error>

namespace Corvanne {

std::filesystem::path SessionFile::Path() const { return Application::DataFolder() / "Logs" / _name; }

void SessionFile::WriteLine(std::string_view line)
{
    try {
        TryWriteLine(line);
        _isFailing = false;
    } catch (const std::exception& failure) {
        // Only the first failure in a row is logged; a line that gets through arms the warning
        // again.
        if (!std::exchange(_isFailing, true))
            Log::Warning(failure.what());
    }
}

void SessionFile::TryWriteLine(std::string_view line)
{
    if (!_file.is_open()) {
        auto path = Path();
        std::filesystem::create_directories(path.parent_path());
        std::error_code ignored; // there may be no file of an earlier run
        // Has to come before opening, which would empty the earlier run's file.
        std::filesystem::rename(path, path.string() + ".previous", ignored);
        _file.open(path);
    }
    _file.clear(); // after a failure there may be room again
    // The flush makes a failure show at this line.
    _file << line << std::endl;
    if (!_file)
        throw std::system_error(errno, std::generic_category(), "Can't write " + Path().string());
}

} // namespace Corvanne
