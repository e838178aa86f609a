#include "LevelEditor/Files/KeptWork.hpp"

#include "Engine/Application.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;

namespace {

constexpr char OriginFile[] = "Origin.json";

fs::path FolderOf(const std::string& tag, int number)
{
    return Application::DataFolder() / "LevelEditor" / (number > 1 ? fmt::format("{}-{}", tag, number) : tag);
}

} // namespace

void KeptWork::Describe(Utilities::MemberTable& table)
{
    table.Member("Pack", &KeptWork::Pack);
    table.Member("Begun", &KeptWork::Begun);
    table.Member("Orders", &KeptWork::Orders);
}

std::vector<std::string> KeptWork::HashesOf(const std::vector<LevelData>& levels)
{
    std::vector<std::string> hashes;
    for (auto& level : levels)
        hashes.push_back(HashOf(level));
    return hashes;
}

std::vector<fs::path> KeptWork::Find(const std::string& tag, const fs::path& pack)
{
    constexpr int most = 100;
    std::vector<fs::path> folders;
    for (int number = 1; number <= most; ++number)
        if (auto folder = FolderOf(tag, number); fs::exists(SaveLoadUtils::LevelPath(folder, 1)))
            if (auto owner = Read(folder).Pack; owner.empty() || owner == pack) // older editors named none
                folders.push_back(folder);
    return folders;
}

fs::path KeptWork::NewFolder(const std::string& tag)
{
    int number = 1;
    while (fs::exists(FolderOf(tag, number)))
        ++number;
    return FolderOf(tag, number);
}

KeptWork KeptWork::Read(const fs::path& folder)
{
    if (!fs::exists(folder / OriginFile))
        return {};
    return Pimbrel::DataHelper::DeserializeFromJson<KeptWork>(SaveLoadUtils::ReadText(folder / OriginFile),
                                                              (folder / OriginFile).string());
}

void KeptWork::Write(const fs::path& folder) const { SaveLoadUtils::WriteIfChanged(folder / OriginFile, *this); }

} // namespace Corvanne::LevelEditor
