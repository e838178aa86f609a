/*
 * Checks the levels of a pack and repairs their pictures from a table that lists the allowed ones
 * by level number. TryValidateLevels compares pictures with the table, counts tiles against boxes
 * in CheckPieces, and adds rule faults and doubts about winning in AddRefusedLevels. The findings
 * gather as records in the validation panel, which is opened at the end. LoadRandomSkins and
 * ApplyValidSkins change the LevelData of the rows directly and then click the current level
 * again. Level numbers start at 1, while the rows are indexed from 0.
 */
#include "LevelEditor/Validation/Validator.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Validation/ValidationPanel.hpp"
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(Validator);

namespace {

void RemoveOne(std::vector<SkinType>& skins, SkinType skin)
{
    if (auto found = std::ranges::find(skins, skin); found != skins.end())
        skins.erase(found);
}

CellSize DefaultSize(SkinType skin)
{
    return SkinUtilities::GetSkinSize(skin, SkinUtilities::GetDefaultDirection(skin));
}

} // namespace

void Validator::Describe(MemberTable& table)
{
    table.Member("Path", &Validator::_path).Required();
    table.Member("IsIgnoreValidateSkins", &Validator::_isIgnoreValidateSkins).Required();
    table.Member("LoadAvailableSkins", &Validator::_loadAvailableSkins).Required();
    table.Member("ApplyValidSkins", &Validator::_applyValidSkins).Required();
    table.Member("ValidationButton", &Validator::_validationButton).Required();
}

void Validator::Initialize()
{
    _isIgnoreValidateSkins->IsOn.SetSilently(false);
    UntilDestroyed() += _loadAvailableSkins->Clicked().Subscribe([this] { LoadRandomSkins(); });
    UntilDestroyed() += _applyValidSkins->Clicked().Subscribe([this] { ApplyValidSkins(); });
    UntilDestroyed() += _validationButton->Clicked().Subscribe([this] { TryValidateLevels(); });
}

// What was typed, or the table beside the pack's levels.
std::string Validator::TablePath()
{
    // A path that this code filled in itself is worked out again, so it follows the pack's folder;
    // a typed one differs from _ownPath and stays.
    if (_path->Text->empty() || _path->Text.Value() == _ownPath) {
        _ownPath = _levelsPanel->PackFolder() / "available_skins.csv";
        _path->Text = _ownPath;
    }
    return _path->Text;
}

// Level 1 is at index 0. Callers test the result, as a table line may name a level that doesn't
// exist.
LevelButton* Validator::RowAt(int levelNumber) const
{
    Handle<LevelButton> row;
    if (!LevelPanelUtils::TryGetValueFromList(_levelsPanel->LevelButtons(), levelNumber - 1, row))
        Log::Warning(fmt::format("The table has a line for level {}, which doesn't exist", levelNumber));
    return row;
}

// Fills wrongTypes with the pictures that a level uses but its table line doesn't list. A level
// without a line isn't checked. False comes either with wrong pictures or, if wrongTypes is empty,
// from a table without lines; with the toggle on the result is true and both lists are empty.
bool Validator::LoadRandomSkins(WrongSkins& wrongTypes, std::vector<AvailableSkins>& availableSkinsList)
{
    wrongTypes.clear();
    availableSkinsList.clear();
    if (_isIgnoreValidateSkins->IsOn.Value())
        return true;
    availableSkinsList = ParseCSV::ParseEnum<SkinType, AvailableSkins>(TablePath());
    for (auto& table : availableSkinsList) {
        auto row = RowAt(table.Id);
        if (!row)
            continue;
        auto check = [&](SkinType skin) {
            if (std::ranges::find(table.Values, skin) == table.Values.end())
                wrongTypes[table.Id].push_back(skin);
        };
        for (auto& slot : row->LevelData.SkinsParams)
            check(slot.SkinType);
        for (auto skin : row->LevelData.RandomSkinsTypes)
            check(skin);
    }
    return !availableSkinsList.empty() && wrongTypes.empty();
}

bool Validator::TryValidateLevels()
{
    WrongSkins wrongTypes;
    std::vector<AvailableSkins> availableSkinsList;
    bool isValid = LoadRandomSkins(wrongTypes, availableSkinsList);
    if (!isValid && wrongTypes.empty())
        _validationPanel->AddNonValidationData(std::make_unique<NonValidDataMessage>(
            0, fmt::format("\"{}\" is not a table of pictures. Name one, or tick \"ignore pictures\"",
                           _path->Text.Value())));
    for (auto& [levelNumber, skins] : wrongTypes)
        _validationPanel->AddNonValidationData(std::make_unique<NonValidSkinsData>(levelNumber, skins, "Wrong Skin"));
    // The &= still calls CheckPieces after a failure, so the levels behind a bad one get their
    // records too; && would stop at the first.
    if (isValid)
        for (std::size_t i = 0; i < _levelsPanel->LevelButtons().size(); ++i)
            isValid &= CheckPieces(static_cast<int>(i) + 1, *_levelsPanel->LevelButtons()[i]);
    // No level is known beforehand, so each one without faults is searched for a win. What this
    // adds shows in the panel but doesn't change the returned value.
    AddRefusedLevels({});
    _validationPanel->Show();
    if (_validationPanel->NonValid().empty())
        Log::Info("All boards are valid");
    return isValid;
}

// Every picture's tiles, those of the ovens included, have to fill one box of their own.
bool Validator::CheckPieces(int levelNumber, const LevelButton& row)
{
    auto& level = row.LevelData;
    auto grid = level.InitialValues.value_or(InitialGridData());
    auto boxes = LevelPanelUtils::FindBoxes(grid);
    std::vector<std::pair<SkinType, std::size_t>> pieces;
    auto count = [&](SkinType skin) {
        auto known = std::ranges::find(pieces, skin, &std::pair<SkinType, std::size_t>::first);
        if (known == pieces.end())
            known = pieces.insert(known, {skin, 0});
        ++known->second;
    };
    // Reads pieces as they are at the call: in the first loop the pictures counted so far, after
    // the boxes are matched only those left over.
    auto counted = [&] {
        std::vector<SkinType> skins;
        for (auto& piece : pieces)
            skins.push_back(piece.first);
        return skins;
    };
    for (auto& [at, cell] : grid.ToDictionary()) {
        if (!cell.IsTile())
            continue;
        auto skin = LevelPanelUtils::SkinOf(cell.CellType, level);
        // Each cell of a larger picture counts. A cell that points to a parent although its
        // picture has the default size is left out of the count, and reported unless the level has
        // a record already.
        if (cell.ParentCell == CellOffset() || SkinUtilities::GetSkinSize(skin, cell.CellDirection) != CellSize())
            count(skin);
        else if (!_validationPanel->HasRecordOf(levelNumber))
            _validationPanel->AddNonValidationData(std::make_unique<NonValidSkinsData>(
                levelNumber, counted(), fmt::format("{} resetup object", ToText(at))));
    }
    for (auto& [at, cell] : grid.ToDictionary()) {
        std::vector<SkinType> baked;
        if (!cell.IsObstacle())
            continue;
        if (!row.TryGetSkinsFromOven(at, baked))
            _validationPanel->AddNonValidationData(
                std::make_unique<NonValidDataMessage>(levelNumber, "Smth wrong with oven"));
        for (auto skin : baked)
            count(skin);
    }
    // A picture needs a box of exactly its tile count, and each box serves one picture. Counts of
    // 4, 6 and 9 against boxes of 4 and 9 leave the picture with 6. Going backwards keeps the
    // places still to be visited valid after an erase.
    for (auto i = pieces.size(); i-- > 0;) {
        auto box = std::ranges::find(boxes, pieces[i].second, [](auto& each) { return each.second.size(); });
        if (box == boxes.end())
            continue;
        boxes.erase(box);
        pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(i));
    }
    if (!pieces.empty() && !_validationPanel->HasRecordOf(levelNumber))
        _validationPanel->AddNonValidationData(std::make_unique<NonValidSkinsData>(levelNumber, counted()));
    return pieces.empty();
}

void Validator::AddRefusedLevels(const std::vector<LevelData>& known)
{
    int levelNumber = 0;
    for (auto& row : _levelsPanel->LevelButtons()) {
        ++levelNumber;
        auto& level = row->LevelData;
        auto faults = LevelValidator::FindFaults(level);
        // The search is costly, so it runs only for a level without faults that isn't equal to a
        // known one.
        if (faults.empty() && std::ranges::find(known, level) == known.end())
            if (auto doubt = FindDoubt(level); !doubt.empty())
                faults.push_back(doubt);
        if (faults.empty() && _validationPanel->HasRecordOf(levelNumber))
            faults.emplace_back("the tiles of these pictures fill no box of their own, or the table forbids them");
        if (int order = 0; !row->TryGetLevelGroup(order))
            faults.emplace_back("it belongs to no order, and the game can't go on to it");
        for (auto& fault : faults)
            _validationPanel->AddNonValidationData(std::make_unique<NonValidDataMessage>(levelNumber, fault));
    }
}

std::string Validator::FindDoubt(const LevelData& level)
{
    constexpr std::size_t budget = 50'000; // positions: a second at most
    auto found = WinSearch::Search(std::make_shared<LevelData>(level), 1, budget);
    auto moves = static_cast<int>(found.Moves.size());
    if (found.Answer == WinSearch::Answer::Hopeless)
        return "it can't be won";
    if (found.Answer == WinSearch::Answer::Unknown)
        return "no way to win it was found";
    // With Moves at 20, a win found in 23 moves is a doubt and one in 20 is not; 0 or less is not
    // taken as a limit.
    if (level.Moves > 0 && moves > level.Moves)
        return fmt::format("no way to win it in {} moves was found; one takes {}", level.Moves, moves);
    return {};
}

void Validator::ShowRefusedLevels(const std::vector<LevelData>& known)
{
    AddRefusedLevels(known);
    _validationPanel->Show();
}

void Validator::LoadRandomSkins()
{
    for (auto& table : ParseCSV::ParseEnum<SkinType, AvailableSkins>(TablePath())) {
        auto row = RowAt(table.Id);
        if (!row)
            continue;
        auto& level = row->LevelData;
        level.RandomSkinsTypes.clear();
        for (auto skin : table.Values) {
            // Leaves out pictures that a slot has already and repeats within the line: 3, 5, 5, 8
            // with 5 in a slot gives 3, 8.
            bool isKnown =
                std::ranges::find(level.SkinsParams, skin, &SkinParam::SkinType) != level.SkinsParams.end() ||
                std::ranges::find(level.RandomSkinsTypes, skin) != level.RandomSkinsTypes.end();
            if (!isKnown)
                level.RandomSkinsTypes.push_back(skin);
        }
    }
    _levelsPanel->CurrentLevelButton()->OnClickLevel();
}

void Validator::ApplyValidSkins()
{
    WrongSkins wrongTypes;
    std::vector<AvailableSkins> availableSkinsList;
    // True means that there is nothing to replace. Otherwise wrongTypes names only levels that
    // RowAt has found, which is why the rows below are indexed without a check.
    if (LoadRandomSkins(wrongTypes, availableSkinsList))
        return;
    auto random = Utilities::Random::Fresh();
    for (auto& [levelNumber, wrongSkins] : wrongTypes) {
        auto& row = *_levelsPanel->LevelButtons()[static_cast<std::size_t>(levelNumber - 1)];
        auto& level = row.LevelData;
        auto table = std::ranges::find(availableSkinsList, levelNumber, &AvailableSkins::Id);
        if (table->Values.empty())
            throw std::runtime_error(fmt::format("Can't find available skins for {} level", levelNumber));
        // Pictures already in slots are taken out, so that a replacement doesn't double one of
        // them. With 1, 2, 3, 4 allowed and slots 1 and 9, the 9 may become 2, 3 or 4 if the size
        // fits; if it becomes 3, the random pictures are 2 and 4.
        for (auto& slot : level.SkinsParams)
            RemoveOne(table->Values, slot.SkinType);
        auto candidates = table->Values;
        // FindValidSkin takes the first that fits, so the shuffle makes the choice random.
        Utilities::Shuffle(candidates, random);
        for (auto skin : wrongSkins)
            if (std::ranges::find(level.SkinsParams, skin, &SkinParam::SkinType) != level.SkinsParams.end())
                TrySetValidSkin(row, skin, candidates);
            else
                RemoveOne(level.RandomSkinsTypes, skin);
        for (auto& slot : level.SkinsParams)
            RemoveOne(candidates, slot.SkinType);
        level.RandomSkinsTypes = std::move(candidates);
    }
    _levelsPanel->CurrentLevelButton()->OnClickLevel();
}

// Gives a slot a picture that fits and takes it out of availableSkins, so that a later slot
// doesn't get the same one. Without a fit it returns false and the slot keeps its picture.
bool Validator::TrySetValidSkin(LevelButton& row, SkinType wrongSkinType, std::vector<SkinType>& availableSkins)
{
    auto valid = FindValidSkin(wrongSkinType, availableSkins);
    auto& slots = row.LevelData.SkinsParams;
    auto slot = std::ranges::find(slots, wrongSkinType, &SkinParam::SkinType);
    if (valid == SkinType::None || slot == slots.end())
        return false;
    slot->SkinType = valid;
    RemoveOne(availableSkins, valid);
    return true;
}

// Looks for the same size and category first, then for the same size alone. A picture of another
// size is never taken, and None tells that nothing fits.
SkinType Validator::FindValidSkin(SkinType wrongSkinType, const std::vector<SkinType>& availableSkins)
{
    auto fits = [&](SkinType skin) { return DefaultSize(skin) == DefaultSize(wrongSkinType); };
    auto isAlike = [&](SkinType skin) {
        return fits(skin) && SkinUtilities::CompareSkinTypesCategory(skin, wrongSkinType);
    };
    auto found = std::ranges::find_if(availableSkins, isAlike);
    if (found == availableSkins.end())
        found = std::ranges::find_if(availableSkins, fits);
    return found == availableSkins.end() ? SkinType::None : *found;
}

} // namespace Corvanne::LevelEditor
