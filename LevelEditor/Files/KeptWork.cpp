#include "LevelEditor/Files/KeptWork.hpp"

#include "Engine/Application.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "Utilities/EncryptionUtils.hpp"

#include <fmt/format.h>
#include <map>

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;

namespace {

constexpr char OriginFile[] = "Origin.json";

fs::path FolderOf(const std::string& tag, int number)
{
    return Application::DataFolder() / "LevelEditor" / (number > 1 ? fmt::format("{}-{}", tag, number) : tag);
}

// Where each board stands in the other list, -1 for one that doesn't. Of two alike each finds its own.
std::vector<int> PlacesOf(const std::vector<std::string>& hashes, std::vector<std::string> list)
{
    std::vector<int> places;
    for (auto& hash : hashes) {
        auto found = std::ranges::find(list, hash);
        places.push_back(found == list.end() ? -1 : static_cast<int>(found - list.begin()));
        if (found != list.end())
            found->clear();
    }
    return places;
}

} // namespace

void KeptWork::Describe(Utilities::MemberTable& table)
{
    table.Member("Pack", &KeptWork::Pack);
    table.Member("Begun", &KeptWork::Begun);
    table.Member("SavedOrders", &KeptWork::SavedOrders);
}

std::string KeptWork::HashOf(const LevelData& level)
{
    return Utilities::EncryptionUtils::CalculateMd5Hash(Pimbrel::DataHelper::SerializeToJson(level));
}

std::vector<std::string> KeptWork::HashesOf(const std::vector<LevelData>& levels)
{
    std::vector<std::string> hashes;
    for (auto& level : levels)
        hashes.push_back(HashOf(level));
    return hashes;
}

bool KeptWork::Fits(const std::vector<LevelData>& saved, const LevelsGroupsData& orders) const
{
    return Begun.empty() ||
           (Begun == HashesOf(saved) && (SavedOrders.LevelsGroups.empty() || SavedOrders.Compare(orders)));
}

std::vector<LevelData> KeptWork::Arrange(std::vector<LevelData> saved, const std::vector<LevelData>& kept) const
{
    auto places = PlacesOf(Begun, HashesOf(kept)), origins = PlacesOf(HashesOf(saved), Begun), present = places;
    std::erase(present, -1);
    if (std::ranges::is_sorted(present))
        return saved;
    std::vector<std::size_t> free;
    std::map<int, LevelData> moved; // by the place in this work
    for (std::size_t i = 0; i < saved.size(); ++i) {
        int origin = origins[i], here = static_cast<int>(i);
        if (origin < 0 && std::ranges::find(origins, here) == origins.end())
            origin = here; // it was changed where it stood
        if (origin < 0 || origin >= std::ssize(places) || places[origin] < 0)
            continue;
        free.push_back(i);
        moved[places[origin]] = saved[i];
    }
    for (auto place = free.begin(); auto& [_, level] : moved)
        saved[*place++] = level;
    return saved;
}

LevelsGroupsData KeptWork::ChangesOf(LevelsGroupsData kept) const
{
    for (auto& [number, order] : kept.LevelsGroups)
        if (auto before = SavedOrders.Find(number); before && before->LevelDifficultyType == order.LevelDifficultyType)
            std::erase_if(order.GroupData, [&](int place) {
                return std::ranges::find(before->GroupData, place) != before->GroupData.end();
            });
    return kept;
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
