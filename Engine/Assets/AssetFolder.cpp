#include "Engine/Assets/Assets.hpp"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iterator>

namespace Corvanne {

namespace fs = std::filesystem;

namespace {

fs::path& FolderInUse()
{
    static fs::path folder = [] {
        auto chosen = std::getenv("PIMBREL_ASSETS_FOLDER");
        return fs::path(chosen ? chosen : PIMBREL_ASSETS);
    }();
    return folder;
}

} // namespace

fs::path Assets::Folder() { return FolderInUse(); }
void Assets::SetFolder(fs::path folder) { FolderInUse() = std::move(folder); }
fs::path Assets::PathOf(std::string_view path) { return FolderInUse() / path; }

namespace {

bool IsFile(std::string_view path)
{
    std::error_code ignored;
    return !path.empty() && fs::is_regular_file(Assets::PathOf(path), ignored);
}

} // namespace

bool Assets::Exists(std::string_view path)
{
    return !path.starts_with('/') && path.find("..") == path.npos && IsFile(path);
}

std::string Assets::Text(std::string_view path)
{
    std::ifstream file(PathOf(path), std::ios::binary);
    if (!file || !IsFile(path))
        throw std::runtime_error("There is no asset " + std::string(path));
    return {std::istreambuf_iterator<char>(file), {}};
}

Utilities::Json Assets::Json(std::string_view path) { return Utilities::ParseJson(Text(path), path); }

std::vector<std::string> Assets::List(std::string_view folder, std::string_view ending)
{
    std::vector<std::string> paths;
    std::error_code ignored;
    for (auto& entry : fs::recursive_directory_iterator(PathOf(folder), ignored))
        if (entry.is_regular_file() && (ending.empty() || entry.path().string().ends_with(ending)))
            paths.push_back(fs::relative(entry.path(), FolderInUse()).generic_string());
    std::ranges::sort(paths);
    return paths;
}

} // namespace Corvanne
