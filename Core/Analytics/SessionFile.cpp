/*
 * Opens the log at the first line and renames the file of the session before, so that opening does
 * not overwrite it.
 */
#include "Core/Analytics/SessionFile.hpp"

#include "Engine/Application.hpp"

#include <stdexcept>

namespace Corvanne::Core {

std::filesystem::path SessionFile::Path() const { return Engine::Application::DataFolder() / "Logs" / _name; }

void SessionFile::WriteLine(std::string_view line)
{
    if (!_file.is_open()) {
        auto path = Path();
        std::error_code ignored; // opening tells it better
        std::filesystem::create_directories(path.parent_path(), ignored);
        std::filesystem::rename(path, path.string() + ".previous", ignored);
        _file.open(path);
    }
    // std::endl flushes each line, so it is handed to the system even if the game crashes next.
    _file << line << std::endl;
    if (!_file)
        throw std::runtime_error("Can't write " + Path().string());
}

} // namespace Corvanne::Core
