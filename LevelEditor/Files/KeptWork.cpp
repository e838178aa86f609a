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

// Where each board stands in the other list, -1 for one that doesn't. Of two alike each finds its own. For some it may
// be known already.
std::vector<int> PlacesOf(const std::vector<std::string>& hashes, std::vector<std::string> list,
                          std::vector<int> places = {})
{
    places.resize(hashes.size(), -1);
    for (int place : places)
        if (place >= 0)
            list.at(static_cast<std::size_t>(place)).clear();
    for (std::size_t i = 0; i < hashes.size(); ++i)
        if (auto found = std::ranges::find(list, hashes[i]); places[i] < 0 && found != list.end()) {
            places[i] = static_cast<int>(found - list.begin());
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
    table.Member("Origins", &KeptWork::Origins);
}

std::vector<std::string> KeptWork::HashesOf(const std::vector<LevelData>& levels)
{
    std::vector<std::string> hashes;
    for (auto& level : levels)
        hashes.push_back(Utilities::EncryptionUtils::CalculateMd5Hash(Pimbrel::DataHelper::SerializeToJson(level)));
    return hashes;
}

bool KeptWork::Fits(const std::vector<LevelData>& saved, const LevelsGroupsData& orders) const
{
    return Begun.empty() ||
           (Begun == HashesOf(saved) && (SavedOrders.LevelsGroups.empty() || SavedOrders.Compare(orders)));
}

std::vector<KeptWork::Board> KeptWork::Arrange(const std::vector<LevelData>& saved,
                                               const std::vector<LevelData>& kept) const
{
    auto before = PlacesOf(HashesOf(saved), Begun), origins = PlacesOf(HashesOf(kept), Begun, Origins);
    auto placeOf = [&](int origin) { // in this work
        auto found = std::ranges::find(origins, origin);
        return found == origins.end() ? -1 : static_cast<int>(found - origins.begin());
    };
    auto present = origins;
    std::erase(present, -1);
    bool hasMoved = !std::ranges::is_sorted(present);
    std::vector<Board> arranged;
    std::vector<std::size_t> free;
    std::map<int, Board> moved; // by the place in this work
    for (int i = 0; i < std::ssize(saved); ++i) {
        int origin = before[static_cast<std::size_t>(i)];
        if (origin >= 0 && placeOf(origin) < 0)
            continue;
        if (origin < 0 && i < std::ssize(Begun) && std::ranges::find(before, i) == before.end())
            origin = i; // it was changed where it stood
        Board board{i, origin < 0 ? -1 : placeOf(origin), origin};
        if (hasMoved && board.Kept >= 0) {
            free.push_back(arranged.size());
            moved[board.Kept] = board;
        }
        arranged.push_back(board);
    }
    for (auto place = free.begin(); auto& [_, board] : moved)
        arranged[*place++] = board;
    return arranged;
}

std::vector<KeptWork::Board> KeptWork::OwnOf(const std::vector<LevelData>& kept,
                                             const std::vector<LevelData>& saved) const
{
    auto hashes = HashesOf(kept), savedSince = HashesOf(saved);
    for (auto& begun : Begun)
        if (auto same = std::ranges::find(savedSince, begun); same != savedSince.end())
            savedSince.erase(same);
    auto origins = PlacesOf(hashes, Begun, Origins);
    std::vector<Board> own;
    for (std::size_t i = 0; i < kept.size(); ++i) {
        if (origins[i] >= 0 && Begun[static_cast<std::size_t>(origins[i])] == hashes[i])
            continue;
        if (auto same = std::ranges::find(savedSince, hashes[i]); same != savedSince.end())
            savedSince.erase(same);
        else
            own.push_back({.Kept = static_cast<int>(i), .Begun = origins[i]});
    }
    return own;
}

const LevelsGroupsData::Order* KeptWork::OrderOf(const Board& board, const LevelsGroupsData& saved,
                                                 const LevelsGroupsData& kept) const
{
    auto own = kept.OrderWith(board.Kept + 1), begun = SavedOrders.OrderWith(board.Begun + 1);
    bool isChanged = own && !(begun && begun->first == own->first &&
                              begun->second.LevelDifficultyType == own->second.LevelDifficultyType);
    return board.Saved < 0 || isChanged ? own : saved.OrderWith(board.Saved + 1);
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
