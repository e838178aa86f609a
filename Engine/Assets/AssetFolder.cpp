/*
 * Finds the asset folder and reads files from it, or from a copy in memory once KeepAll has made
 * one. Text, Json and Exists look in the copy first and then on the disk; a path with a colon is
 * split, and the drawing before it is read and handed to Drawing::PartOf. The copy is replaced as
 * a whole, so a reader on another thread sees the old one or the new one.
 */
#include "Engine/Assets/Assets.hpp"
#include "Engine/Assets/Drawing.hpp"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <map>
#include <memory>

namespace Corvanne {

namespace fs = std::filesystem;

namespace {

fs::path FolderOfProgram() { return fs::read_symlink("/proc/self/exe").parent_path(); }

// Known from where the program lies, so that it may be installed anywhere.
fs::path InstalledFolder()
{
    // The weak form also works if the folder doesn't exist, as in a program that was built but not
    // installed.
    static const fs::path folder = fs::weakly_canonical(FolderOfProgram() / PIMBREL_INSTALLED_ASSETS);
    return folder;
}

fs::path& FolderInUse()
{
    // Chosen once, at first use: the environment variable wins, then an Assets folder beside the
    // program, then the installed one.
    static fs::path folder = [] {
        if (auto chosen = std::getenv("PIMBREL_ASSETS_FOLDER"))
            return fs::path(chosen);
        auto source = FolderOfProgram() / "Assets"; // the build links it to the source tree
        return fs::exists(source) ? fs::canonical(source) : InstalledFolder();
    }();
    return folder;
}

using Files = std::map<std::string, std::string, std::less<>>;
std::atomic<std::shared_ptr<const Files>> keptFiles;

} // namespace

fs::path Assets::Folder() { return FolderInUse(); }
bool Assets::AreInstalled() { return FolderInUse() == InstalledFolder(); }
fs::path Assets::PathOf(std::string_view path) { return FolderInUse() / path; }

void Assets::SetFolder(fs::path folder)
{
    // Kept files are found by their relative path, so they would otherwise hide those of the new
    // folder.
    keptFiles = std::shared_ptr<const Files>();
    FolderInUse() = std::move(folder);
}

namespace {

std::optional<std::string> Read(std::string_view path)
{
    // The loaded pointer keeps this copy alive while it is searched, even if another one takes its
    // place.
    if (auto files = keptFiles.load())
        if (auto kept = files->find(path); kept != files->end())
            return kept->second;
    std::error_code ignored;
    std::ifstream file(Assets::PathOf(path), std::ios::binary);
    // On Linux a stream can open a folder too, so being open isn't enough.
    if (path.empty() || !file || !fs::is_regular_file(Assets::PathOf(path), ignored))
        return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

std::optional<std::string> ReadPart(std::string_view path, std::size_t colon)
{
    auto drawing = Read(path.substr(0, colon));
    return drawing ? Drawing::PartOf(*drawing, path.substr(colon + 1)) : std::nullopt;
}

} // namespace

bool Assets::Exists(std::string_view path)
{
    // Two dots are refused anywhere, so a file named "a..b.json" doesn't exist here either.
    if (path.empty() || path.starts_with('/') || path.find("..") != path.npos)
        return false;
    if (auto colon = path.find(':'); colon != path.npos)
        return ReadPart(path, colon).has_value();
    if (auto files = keptFiles.load(); files && files->contains(path))
        return true;
    std::error_code ignored;
    return fs::is_regular_file(PathOf(path), ignored);
}

std::string Assets::Text(std::string_view path)
{
    auto colon = path.find(':');
    auto text = colon == path.npos ? Read(path) : ReadPart(path, colon);
    if (!text)
        throw std::runtime_error("There is no asset " + std::string(path));
    return std::move(*text);
}

Utilities::Json Assets::Json(std::string_view path) { return Utilities::ParseJson(Text(path), path); }

std::vector<std::string> Assets::List(std::string_view folder, std::string_view ending)
{
    std::vector<std::string> paths;
    if (auto files = keptFiles.load()) {
        // The slash keeps "Art" from matching "Artwork/a.svg".
        auto beginning = folder.empty() ? "" : std::string(folder) + "/";
        for (auto& [path, text] : *files)
            if (path.starts_with(beginning) && path.ends_with(ending))
                paths.push_back(path);
        // The map is ordered by path, which gives the same order as the sort below.
        return paths;
    }
    std::error_code ignored;
    // With an error code a missing folder gives an empty list instead of an exception.
    for (auto& entry : fs::recursive_directory_iterator(PathOf(folder), ignored))
        if (entry.is_regular_file() && (ending.empty() || entry.path().string().ends_with(ending)))
            paths.push_back(entry.path().lexically_relative(FolderInUse()).generic_string());
    std::ranges::sort(paths);
    return paths;
}

void Assets::KeepAll()
{
    auto files = std::make_shared<Files>();
    for (auto& path : List(""))
        if (auto text = Read(path))
            files->emplace(path, std::move(*text));
    // Published when complete, so until then readers go on using the disk.
    keptFiles = std::move(files);
}

} // namespace Corvanne
