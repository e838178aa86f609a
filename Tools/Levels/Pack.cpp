/*
 * Carries a pack from its plan to the files on disk. The constructor turns the plan into wishes,
 * Find deals boards for them on several threads, and Write stores the boards with a manifest and
 * their groups. Find has to run before Write, which goes through the found boards alone and would
 * otherwise store an empty pack. The threads share the list of boards, but each board has a slot
 * of its own.
 */
#include "Tools/Levels/Pack.hpp"

#include "Rules/Levels/LevelValidator.hpp"
#include "Tools/Levels/BoardGrader.hpp"
#include "Tools/Levels/BoardMaker.hpp"
#include "Utilities/EncryptionUtils.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

#include <atomic>
#include <cmath>
#include <fstream>
#include <thread>

namespace Corvanne::Gameplay::Levels {

using Utilities::Json;
using Utilities::JsonText;

namespace {

// Boards in one group; Write opens a new group whenever this many are full.
constexpr int OrderLength = 3;
constexpr int Players = 400;
constexpr std::size_t SearchWidth = 400;

// A level as text that a person can follow: a line for each key and for each column of the board.
std::string LevelText(const LevelData& level)
{
    Utilities::JsonWriter writer;
    std::string text = "{";
    for (auto& [key, value] : writer.Write(level).items()) {
        text += fmt::format("{}\n  {}: ", text.size() > 1 ? "," : "", JsonText(key));
        if (key != "initial_values") {
            text += JsonText(value);
            continue;
        }
        text += "{\"cells\": [";
        for (auto& column : value["cells"])
            text += fmt::format("{}\n    {}", &column == &value["cells"].front() ? "" : ",", JsonText(column));
        text += "\n  ]}";
    }
    return text + "\n}\n";
}

// No board is lost by most people. Where the moves are counted, that is the challenge.
bool IsFair(const Wish& wish, BoardGrader grader, std::uint64_t seed)
{
    // With a move limit the grader is not asked at all.
    return wish.Moves > 0 || grader.Winners(Players, seed) >= 0.5;
}

// The limits belong to the harder side: 0.35 is still Middle and 0.12 is High.
LevelDifficultyType Difficulty(double ease)
{
    return ease > 0.35   ? LevelDifficultyType::Low
           : ease > 0.12 ? LevelDifficultyType::Middle
                         : LevelDifficultyType::High;
}

} // namespace

Pack::Pack(const std::filesystem::path& plan) : _tag(plan.stem())
{
    std::ifstream file(plan);
    if (!file)
        throw std::runtime_error("There is no plan " + plan.string());
    // The outlines lie one folder above the plan's own: Levels/Plans/a.txt leads to
    // Levels/Outlines.txt.
    auto outlines = ReadOutlines(plan.parent_path().parent_path() / "Outlines.txt");
    std::size_t boards = 0;
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        // A remark needs a space before its sign, because # also stands for a locked slot in
        // `draw`: "draw=ab#" stays whole, while "ease=0.3 # easy" loses its end.
        line.resize(std::min(line.starts_with('#') ? 0 : line.find(" #"), line.size()));
        if (line.find_first_not_of(' ') == line.npos)
            continue;
        if (line.starts_with("boards ")) {
            boards = std::stoul(line.substr(7));
            continue;
        }
        try {
            _wishes.push_back(Wish::Parse(line, outlines));
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("{}:{}: {}", plan.string(), number, error.what()));
        }
    }
    // The index runs on into the copies, so three wishes and "boards 7" give 1 2 3 1 2 3 1. A
    // smaller number than there are wishes drops none.
    for (std::size_t i = 0; _wishes.size() < boards; ++i)
        _wishes.push_back(_wishes[i]);
}

FoundBoard Pack::FindBoard(std::size_t number, int deals) const
{
    auto& wish = _wishes[number];
    // The seed rests on tag and number, not on the thread, so the number of threads doesn't change
    // the boards. It also gives copies of one wish different deals: deal 5 of index 2 adds 2005 to
    // the hash.
    auto seed = std::hash<std::string>()(_tag) + number * 1000;
    FoundBoard best;
    // Any finite miss beats this, so the first fair board with a way is taken. Until then the
    // empty way keeps the loop going, up to 200 deals when 20 were asked for.
    double bestMiss = std::numeric_limits<double>::infinity();
    // A hard place may need more of them until one is fair.
    for (int deal = 0; deal < deals || (best.Way.empty() && deal < 10 * deals); ++deal) {
        auto level = std::make_shared<LevelData>(BoardMaker(wish, seed + static_cast<std::uint64_t>(deal)).Make());
        // A faulty board ends the search instead of being passed over, since it means that the
        // maker broke a rule of the levels.
        if (auto faults = LevelValidator::FindFaults(*level); !faults.empty())
            throw std::runtime_error(faults.front());
        // All deals of a board are graded with the same seed, which makes their shares comparable.
        auto ease = BoardGrader(level).Ease(Players, seed);
        // A board that no careless player wins may still be the one for a hard place, if there is a way.
        auto miss = std::abs(std::log2(ease + 0.005) - std::log2(wish.Ease + 0.005));
        // The miss counts doublings: for a wished 0.3, an ease of 0.15 misses by 0.98 and 0.45 by
        // only 0.58. The added 0.005 keeps the logarithm finite at zero. This test comes first so
        // that the further grading and the search run only for a board that would beat the best.
        if (miss >= bestMiss || !IsFair(wish, BoardGrader(level), seed))
            continue;
        if (auto way = BoardGrader(level).ShortWay(SearchWidth); !way.empty()) {
            best = {*level, way, ease};
            bestMiss = miss;
        }
    }
    if (best.Way.empty())
        throw std::runtime_error(fmt::format("none of {} deals is fair", 10 * deals));
    // Rounded up, so a multiple of at least 1 never allows fewer moves than the way needs: 11
    // moves times 1.5 give 17.
    if (wish.Moves > 0)
        best.Level.Moves = static_cast<int>(std::ceil(static_cast<double>(best.Way.size()) * wish.Moves));
    return best;
}

void Pack::Find(int deals, int threads)
{
    // The size is fixed before the threads start, as growing the vector later would move slots
    // that others write to.
    _boards.resize(_wishes.size());
    std::atomic<std::size_t> next = 0;
    std::string failure;
    std::atomic<bool> hasFailed = false;
    {
        // The threads join at the end of this block; only then may the boards and the failure be
        // read.
        std::vector<std::jthread> workers;
        for (int i = 0; i < threads; ++i)
            workers.emplace_back([&] {
                // The counter hands each number to one worker. After a failure the others finish
                // their current board and take no more.
                for (auto number = next++; number < _wishes.size() && !hasFailed; number = next++)
                    try {
                        _boards[number] = FindBoard(number, deals);
                    } catch (const std::exception& error) {
                        // Only the first to fail sees false here, so the text has a single writer
                        // and needs no lock.
                        if (!hasFailed.exchange(true))
                            failure = fmt::format("{} {}: {}", _tag, number + 1, error.what());
                    }
            });
    }
    // Thrown on the caller's thread, because an exception that leaves a worker would end the
    // program.
    if (hasFailed)
        throw std::runtime_error(failure);
    for (std::size_t i = 0; i < _boards.size(); ++i)
        fmt::print("{} {:3}: {:2} moves, {:5.1f} % win (wished {:4.1f} %)\n", _tag, i + 1, _boards[i].Way.size(),
                   _boards[i].Ease * 100, _wishes[i].Ease * 100);
}

void Pack::Write(const std::filesystem::path& folder) const
{
    LevelsGroupsData groups;
    std::string manifest;
    for (std::size_t i = 0; i < _boards.size(); ++i) {
        auto number = static_cast<int>(i) + 1;
        auto& board = _boards[i];
        // The same text is written and hashed, so the manifest's hash fits the file.
        auto text = LevelText(board.Level);
        Utilities::SafeFile::Write(folder / _tag / fmt::format("Level_{}.json", number), text);
        auto separator = i == 0 ? "\n" : ",\n";
        manifest +=
            fmt::format("{}  {{\"Hash\": \"{}\"}}", separator, Utilities::EncryptionUtils::CalculateMd5Hash(text));
        // Boards 1, 4 and 7 open the groups 1, 2 and 3, by whole division.
        if (i % OrderLength == 0)
            groups.LevelsGroups.push_back({number / OrderLength + 1, {}});
        auto& order = groups.LevelsGroups.back().second;
        order.GroupData.push_back(number);
        // The group takes the greatest difficulty among its boards.
        order.LevelDifficultyType = std::max(order.LevelDifficultyType, Difficulty(board.Ease));
    }
    Utilities::SafeFile::Write(folder / _tag / "Manifest.json", "{\"Levels\": [" + manifest + "\n]}\n");
    Utilities::SafeFile::Write(folder / _tag / (_tag + "_levels_groups.json"),
                               JsonText(Utilities::JsonWriter().Write(groups), true) + "\n");
}

} // namespace Corvanne::Gameplay::Levels
