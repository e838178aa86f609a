/*
 * Finds, reads and writes the folders of unsaved work, and merges that work with what has been
 * saved meanwhile. Boards are recognised by the hash of their JSON and by their place: Merge
 * traces both lists back to Begun, pairs boards of the same origin and decides by who changed them
 * which stay. OrderOf then picks the order for a merged board. Begun, SavedOrders and Origins must
 * be filled for this, usually by Read.
 */
#include "LevelEditor/Files/KeptWork.hpp"

#include "Engine/Application.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "Utilities/EncryptionUtils.hpp"

#include <fmt/format.h>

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
    // Boards beyond the known places get -1 and are looked up by hash below.
    places.resize(hashes.size(), -1);
    // Places that are taken already are blanked, since an empty text equals no hash. A place
    // outside the list makes at() throw.
    for (int place : places)
        if (place >= 0)
            list.at(static_cast<std::size_t>(place)).clear();
    // Each match is blanked too: hashes {A, A} in the list {A, B, A} get the places {0, 2}, not 0
    // twice.
    for (std::size_t i = 0; i < hashes.size(); ++i)
        if (auto found = std::ranges::find(list, hashes[i]); places[i] < 0 && found != list.end()) {
            places[i] = static_cast<int>(found - list.begin());
            found->clear();
        }
    return places;
}

// All boards of the first list, and those that only the second has, each behind the one that it follows there.
std::vector<KeptWork::Board> WithNew(std::vector<KeptWork::Board> boards, const std::vector<KeptWork::Board>& others)
{
    auto isShared = [](auto& board) { return board.Saved >= 0 && board.Kept >= 0; };
    auto next = boards.begin();
    for (auto& other : others) {
        auto place = std::ranges::find(boards, other);
        // A new board goes in front of the next shared one, so behind those that only the first
        // list has there. With 1 and 2 shared, {1, X, 2} and {1, Y, 2} give {1, X, Y, 2}.
        if (place == boards.end())
            place = boards.insert(std::find_if(next, boards.end(), isShared), other);
        // Taken anew each time, because insert can invalidate older iterators.
        next = place + 1;
    }
    return boards;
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
    // The hashes are compared in order, so a board that was merely moved also counts as a
    // difference. Without recorded orders the hashes alone decide.
    return Begun.empty() ||
           (Begun == HashesOf(saved) && (SavedOrders.LevelsGroups.empty() || SavedOrders.Compare(orders)));
}

std::vector<KeptWork::Board> KeptWork::Merge(const std::vector<LevelData>& saved,
                                             const std::vector<LevelData>& kept) const
{
    auto savedHashes = HashesOf(saved), keptHashes = HashesOf(kept);
    // The kept boards have their recorded Origins, which still hold after an edit has changed the
    // hash. The saved ones can only be found by hash.
    auto savedOrigins = PlacesOf(savedHashes, Begun), keptOrigins = PlacesOf(keptHashes, Begun, Origins);
    // A saved board without a match takes the place after its predecessor's origin, if no other
    // board has it. With Begun {A, B, C}, the X in {A, X, C} gets origin 1 and counts as a changed
    // B; in {A, X, B, C} place 1 is taken, so X stays new.
    for (int next = 0; int& origin : savedOrigins) {
        if (origin < 0 && next < std::ssize(Begun) && std::ranges::find(savedOrigins, next) == savedOrigins.end())
            origin = next; // it was changed where it stood
        next = origin < 0 ? next : origin + 1;
    }
    auto isChanged = [&](const std::string& hash, int origin) { return origin < 0 || Begun[origin] != hash; };

    std::vector<Board> theirs, own;
    for (int i = 0; i < std::ssize(saved); ++i)
        theirs.push_back(
            {.Saved = i, .Begun = savedOrigins[i], .IsChangedByOthers = isChanged(savedHashes[i], savedOrigins[i])});
    for (int i = 0; i < std::ssize(kept); ++i) {
        Board board{.Kept = i, .Begun = keptOrigins[i], .IsChanged = isChanged(keptHashes[i], keptOrigins[i])};
        auto isEqual = [&](auto& other) { return savedHashes[other.Saved] == keptHashes[i]; };
        // Each saved board is paired once at most. New boards all have origin -1, which says
        // nothing about kinship, so two of them pair only if their contents are equal.
        auto same = std::ranges::find_if(theirs, [&](auto& other) {
            return other.Kept < 0 && other.Begun == board.Begun && (board.Begun >= 0 || isEqual(other));
        });
        if (same != theirs.end()) {
            same->Kept = i;
            // The same edit on both sides is no conflict, and the board needn't stand there twice.
            same->IsChanged = board.IsChanged && !isEqual(*same);
            // Both lists must hold equal copies of a pair, since WithNew finds shared boards by
            // comparing all fields.
            board = *same;
        }
        own.push_back(board);
    }
    std::erase_if(theirs, [](auto& board) { return board.Kept < 0 && !board.IsChangedByOthers; });
    std::erase_if(own, [](auto& board) { return board.Saved < 0 && !board.IsChanged; });

    // New boards say nothing about a rearrangement. Origins {0, -1, 2} are still in order, so the
    // saved sequence leads; {2, 0} shows that this work has moved boards, and then its own
    // sequence leads.
    std::erase(keptOrigins, -1);
    auto merged = std::ranges::is_sorted(keptOrigins) ? WithNew(theirs, own) : WithNew(own, theirs);
    // The pair itself isn't IsOwn() and stands for the saved version. The extra entry has no saved
    // place and is IsOwn(), so it stands for this work's version.
    for (auto& board : own)
        if (board.IsChanged && board.IsChangedByOthers)
            merged.push_back({.Kept = board.Kept, .Begun = board.Begun, .IsChanged = true});
    return merged;
}

// OrderWith is asked with places counted from 1. The order counts as changed if its key or its
// difficulty differs from the one at the beginning, or if there was none then. The result can be
// null, as own can.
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
    // Goes through all numbers instead of stopping at the first gap, since a folder in between may
    // be gone or belong to another pack.
    for (int number = 1; number <= most; ++number)
        if (auto folder = FolderOf(tag, number); fs::exists(SaveLoadUtils::LevelPath(folder, 1)))
            if (auto owner = Read(folder).Pack; owner.empty() || owner == pack) // older editors named none
                folders.push_back(folder);
    return folders;
}

// Only finds a free name and creates nothing: until the folder exists, another call gives the same
// one.
fs::path KeptWork::NewFolder(const std::string& tag)
{
    int number = 1;
    while (fs::exists(FolderOf(tag, number)))
        ++number;
    return FolderOf(tag, number);
}

KeptWork KeptWork::Read(const fs::path& folder)
{
    // Work without this file has an empty Pack and an empty Begun, so Find accepts it for any pack
    // and Fits for any state.
    if (!fs::exists(folder / OriginFile))
        return {};
    return Pimbrel::DataHelper::DeserializeFromJson<KeptWork>(SaveLoadUtils::ReadText(folder / OriginFile),
                                                              (folder / OriginFile).string());
}

void KeptWork::Write(const fs::path& folder) const { SaveLoadUtils::WriteIfChanged(folder / OriginFile, *this); }

} // namespace Corvanne::LevelEditor
