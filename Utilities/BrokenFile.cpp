#include "Utilities/BrokenFile.hpp"

#include <string>

namespace Corvanne::Utilities {

namespace {

constexpr int MostKept = 20; // of one file: then the last one is replaced

} // namespace

std::filesystem::path BrokenFile::SetAside(const std::filesystem::path& path)
{
    auto aside = path.string() + ".broken";
    for (int i = 2; i <= MostKept && std::filesystem::exists(aside); ++i)
        aside = path.string() + ".broken" + std::to_string(i);
    std::filesystem::rename(path, aside);
    return aside;
}

} // namespace Corvanne::Utilities
