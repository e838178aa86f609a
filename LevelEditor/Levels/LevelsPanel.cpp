/*
 * Runs the level list: it makes and reuses rows, selects one for the other panels, and reads and
 * writes whole packs. Three states are held against each other: the rows, the pack as last
 * remembered in _savedLevels, _savedGroups and _savedIds, and the files as last read in _onDisk.
 * Whatever differs from the remembered pack is written to a work folder from time to time, when
 * another pack is opened, while saving and on quitting. Row Ids link boards to their saved origin
 * through moves and undo. _openedModesType says which pack the rows come from, while
 * _currentModesType is the one chosen in the dropdown.
 */
#include "LevelEditor/Levels/LevelsPanel.hpp"

#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Widgets/ScrollView.hpp"
#include "LevelEditor/Files/KeptWork.hpp"
#include "LevelEditor/Files/ManifestBuilder.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"
#include "LevelEditor/Pictures/RandomSkinPanel.hpp"
#include "LevelEditor/Pictures/SkinSettingsPanel.hpp"
#include "LevelEditor/Preview/EditorGameplayManager.hpp"
#include "LevelEditor/Preview/GameplayPanel.hpp"
#include "LevelEditor/Rewards/RewardsDropPanel.hpp"
#include "LevelEditor/Rewards/RewardsType.hpp"
#include "LevelEditor/Screenshots/ScreenShotsSaverPanel.hpp"
#include "LevelEditor/Validation/Validator.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LevelsPanel);

namespace {

std::filesystem::path GroupsPath(const std::string& packName, const std::filesystem::path& levelsPath)
{
    return levelsPath / fmt::format("{}_levels_groups.json", packName);
}

} // namespace

void LevelsPanel::Describe(MemberTable& table)
{
    for (auto& [name, member] : std::initializer_list<std::pair<const char*, Handle<Button> LevelsPanel::*>>{
             {"ShowGameplayButton", &LevelsPanel::_showGameplayButton},
             {"OpenLevelsButton", &LevelsPanel::_openLevelsButton},
             {"SaveLevelsButton", &LevelsPanel::_saveLevelsButton},
             {"AddLevelButton", &LevelsPanel::_addLevelButton},
             {"ChangeLevelPosition", &LevelsPanel::_changeLevelPosition},
             {"FillGroupNumberButton", &LevelsPanel::_fillGroupNumberButton},
             {"FillStarsButton", &LevelsPanel::_fillStarsButton},
             {"UndoButton", &LevelsPanel::_undoButton}})
        table.Member(name, member).Required();
    table.Member("ChangeLevelPositionInputField", &LevelsPanel::_changeLevelPositionInputField).Required();
    table.Member("GroupSizeInputField", &LevelsPanel::_groupSizeInputField).Required();
    table.Member("StarsValueInputField", &LevelsPanel::_starsValueInputField).Required();
    table.Member("LevelsCategoryDropdown", &LevelsPanel::_levelsCategoryDropdown).Required();
    table.Member("GroupDifficultyDropdown", &LevelsPanel::_groupDifficultyDropdown).Required();
    table.Member("LevelsRoot", &LevelsPanel::_levelsRoot).Required();
    table.Member("TopAnchor", &LevelsPanel::_topAnchor).Required();
    table.Member("BottomAnchor", &LevelsPanel::_bottomAnchor).Required();
    table.Member("GridSection", &LevelsPanel::_gridSection).Required();
    table.Member("ScreenShotsSaverPanel", &LevelsPanel::_screenShotsSaverPanel).Required();
    table.Member("LevelTemplate", &LevelsPanel::_levelTemplate);
    table.Member("SelectedName", &LevelsPanel::_selectedName).Required();
}

void LevelsPanel::Initialize()
{
    using Call = void (LevelsPanel::*)();
    for (auto& [button, call] : std::initializer_list<std::pair<Handle<Button>, Call>>{
             {_showGameplayButton, &LevelsPanel::ShowGameplay},
             {_openLevelsButton, &LevelsPanel::OpenLevels},
             {_saveLevelsButton, &LevelsPanel::SaveLevels},
             {_addLevelButton, &LevelsPanel::AddLevel},
             {_changeLevelPosition, &LevelsPanel::ChangeLevelPosition},
             {_fillGroupNumberButton, &LevelsPanel::FillGroupsNumber},
             {_fillStarsButton, &LevelsPanel::FillStars},
             {_undoButton, &LevelsPanel::Undo}})
        UntilDestroyed() += button->Clicked().Subscribe([this, call] { (this->*call)(); });
    UntilDestroyed() += EventSystem::KeyDown().Subscribe([this](Key key) {
        auto selected = EventSystem::Selected();
        auto field = selected ? selected->Get<InputField>() : nullptr;
        bool isTyping = field && field->IsTyping();
        // While somebody types, the key is left to the field. During a preview the grid section is
        // off, and there is nothing to undo there.
        if (key == static_cast<Key>('z') && EventSystem::ControlIsHeld() && !isTyping && _gridSection->IsActive())
            Undo();
    });
    _contentSizeFitter = _levelsRoot->Get<ContentFitter>();
    // Chooses the current pack, which a new row asks for to show its lesson mark, so it comes
    // before the first row is made.
    InitializeLevelsCategoryDropDown();
    AddLevel();
    // The empty first board counts as saved; otherwise it would be kept as unsaved work without
    // anybody having touched it.
    RememberSaved();
    _validator->Initialize();
    _quitting = Application::Quitting().Subscribe([this] {
        if (KeepUnsavedWork())
            Log::Warning("Boards that were not saved are kept until the editor is opened again");
    });
    Detach(KeepWorkNowAndThen());
}

void LevelsPanel::Dispose() { _quitting.Dispose(); }

void LevelsPanel::LateUpdate()
{
    _selectedName->Text = _currentLevelButton ? _currentLevelButton->InfoText() : "";
    // The state is offered once a frame, so changes made within one frame, such as filling the
    // order numbers of the whole list, arrive together.
    if (_history.Note(State()))
        WarnOfLessons();
}

// ---- Files

std::filesystem::path LevelsPanel::PackFolder() const { return PackFolder(_currentModesType); }

std::filesystem::path LevelsPanel::PackFolder(ModesType mode) const
{
    // Brought to one form, because the folder is handed to KeptWork to find the work that belongs
    // to it. The weak form also accepts a folder that doesn't exist yet.
    return std::filesystem::weakly_canonical(Assets::PathOf("Levels") / Utilities::EnumText(mode));
}

// The pack is read as a whole before a row is touched, so a file that can't be read leaves the
// list as it was.
void LevelsPanel::OpenLevels()
try {
    // Whoever has unsaved boards in hand sees the next that are kept, and at last the saved ones. Anybody else goes on
    // where they stopped, and so does anybody who was told that the saved boards have changed.
    bool hadWork = KeepUnsavedWork() && _openedModesType == _currentModesType;
    auto tag = Utilities::EnumText(_currentModesType);
    auto folder = PackFolder();
    auto kept = KeptWork::Find(tag, folder);
    // With A and B kept, somebody with nothing in hand gets A. Whoever has A in hand gets B, and
    // after B the saved boards. If the files have changed meanwhile, the step below is left out
    // and the same work is shown once more, now merged.
    auto next = hadWork ? std::ranges::find(kept, _workFolder) : kept.begin();
    auto pack = ReadPack();
    // A copy, since an empty pack gets a default board for the list, which must not pass for
    // something read from the disk.
    auto levels = pack.Levels;
    if (hadWork && next != kept.end() && pack == _onDisk)
        ++next;
    _openedModesType.reset(); // a pack that is open only in part must not be saved
    _workFolder.clear();
    _onDisk = std::move(pack);
    if (levels.empty())
        levels.push_back(GridUtils::GetDefaultLevelData());
    // The saved boards are shown and remembered first even if kept work follows: ShowKeptWork
    // compares with them and takes their Ids over.
    ShowPack(levels);
    OpenGroupLevelFile(tag, folder);
    RememberSaved();
    bool goesOn = next != kept.end(), isUnchanged = !goesOn || ShowKeptWork(*next);
    // Set after the work has been shown. If reading it fails, the folder stays unset, and later
    // unsaved work goes to a new folder instead of over this one.
    if (goesOn)
        _workFolder = *next;
    _openedModesType = _currentModesType;
    _saveLevelsButton->Interactable = true;
    ShowLevel(1);
    _changedLessons.clear();
    // The history starts with the pack as it has just been opened.
    _history.Begin(State());
    auto news = fmt::format("\"{}\" is open, with {} boards", tag, _levelButtons.size());
    if (!isUnchanged)
        Log::Warning(news + ": others' changes and yours. What both have changed is there twice, yours last");
    else if (!kept.empty())
        Log::Warning(news + (goesOn ? " as you left them, not saved yet. Open again for the saved ones"
                                    : " as they were saved. Open again for those that you did not save"));
    else
        Log::Info(news);
} catch (const std::exception& error) {
    Log::Error(fmt::format("The pack can't be opened: {}", error.what()));
}

// Shows kept boards on top of the saved pack that is already in the rows. True if the saved pack
// is still the one from which the work began; then the kept boards simply take its place.
// Otherwise both are merged, and the answer is false.
bool LevelsPanel::ShowKeptWork(const std::filesystem::path& folder)
{
    auto work = KeptWork::Read(folder);
    auto levels = SaveLoadUtils::GetLevels(folder);
    auto tag = Utilities::EnumText(_currentModesType);
    if (work.Fits(_savedLevels, _savedGroups)) {
        ShowPack(levels, work.Origins);
        OpenGroupLevelFile(tag, folder);
        return true;
    }
    auto boards = work.Merge(_savedLevels, levels);
    std::vector<LevelData> merged;
    std::vector<int> origins;
    for (auto& board : boards) {
        // A merged board comes either from the work or from the saved pack. Its saved origin goes
        // along in both cases, to give the row its Id.
        merged.push_back(board.IsOwn() ? levels[board.Kept] : _savedLevels[board.Saved]);
        origins.push_back(board.Saved);
    }
    ShowPack(merged, origins);
    auto orders = ReadGroups(tag, folder);
    // ShowPack has made one row for each merged board in the same order, so the index fits both.
    // Boards for which no order is found keep the one their new row got.
    for (std::size_t i = 0; i < boards.size(); ++i)
        if (auto order = work.OrderOf(boards[i], _savedGroups, orders)) {
            _levelButtons[i]->SetLevelGroupNumber(order->first);
            _levelButtons[i]->GroupDifficulty = order->second.LevelDifficultyType;
        }
    return false;
}

void LevelsPanel::ShowPack(const std::vector<LevelData>& levels, const std::vector<int>& origins)
{
    // Gives the rows new Ids. Those with an origin then get the saved board's Id back: origins 0,
    // -1, 1 give the first and third row the Ids of the first and second saved board, while the
    // second row stays a new board.
    GenerateLevelButtons(levels);
    for (std::size_t i = 0; i < origins.size(); ++i)
        if (origins[i] >= 0)
            _levelButtons.at(i)->Id = _savedIds.at(static_cast<std::size_t>(origins[i]));
}

// Whatever stops the saving costs no board: the old ones stay until all new ones are written beside them, and if the
// editor is killed while they change places, the whole pack is found among what is kept.
void LevelsPanel::SaveLevels()
try {
    // The chosen pack may be another than the one in the rows; this keeps its boards from being
    // overwritten unseen.
    if (!MaySave())
        return Log::Error(fmt::format("\"{}\" has boards of its own: open it before you save",
                                      Utilities::EnumText(_currentModesType)));
    // First as ordinary unsaved work, with the origins of the rows, so that it can still be merged
    // if the saving stops at the check below.
    KeepWhileSaving(false);
    auto tag = Utilities::EnumText(_currentModesType);
    auto folder = PackFolder();
    // Compares the files with what was read or written last. After a replacement that failed,
    // _onDisk is empty and the check is left out, so that saving again can finish the job.
    if (_openedModesType == _currentModesType && _onDisk && ReadPack() != *_onDisk)
        return Log::Error(fmt::format("\"{}\" has changed on the disk, and is not overwritten: open it again, which "
                                      "brings both together",
                                      tag));
    // The former boards are copied because RememberSaved overwrites them, and the validator is
    // given them at the end.
    auto levels = Levels(), known = _savedLevels;
    Utilities::SafeFile::Set files;
    // Up to Replace the files are gathered in the set. The manifest is built from the texts that
    // AddLevels returns, so it has to come after them.
    auto texts = SaveLoadUtils::AddLevels(files, levels, folder);
    SaveLoadUtils::AddIfChanged(files, folder / "Manifest.json", ManifestBuilder::ManifestOf(texts));
    SaveLoadUtils::AddIfChanged(files, GroupsPath(tag, folder), Groups());
    // Now the work folder is marked as a whole pack, just before the files change places.
    KeepWhileSaving(true);
    // From here until the end the disk is in doubt. While this is empty, KeepUnsavedWork doesn't
    // throw the kept boards away, even if the rows equal the remembered ones.
    _onDisk.reset();
    files.Replace();
    // If the pack had 12 boards and has 10 now, two old files are left over. They go after the new
    // ones are in place.
    SaveLoadUtils::DeleteSurplusLevels(folder, levels.size());
    _openedModesType = _currentModesType;
    _onDisk = {levels, Groups()};
    RememberSaved();
    // Comes last, when the saved pack no longer needs the copy.
    ForgetKeptWork();
    Log::Info(fmt::format("{} boards are saved in \"{}\"", levels.size(), tag));
    _validator->ShowRefusedLevels(known);
} catch (const std::exception& error) {
    Log::Error(fmt::format("The pack is not saved: {}", error.what()));
}

bool LevelsPanel::MaySave() const
{
    if (_openedModesType == _currentModesType)
        return true;
    auto folder = PackFolder();
    // A pack that isn't open may be written to if it has no boards yet, so a new pack can be
    // filled from the rows.
    return !std::filesystem::is_directory(folder) || SaveLoadUtils::GetLevelsTextFromDirectory(folder).empty();
}

void LevelsPanel::RememberSaved()
{
    // The Ids below are in the same order as these boards: _savedIds[i] is the row that held
    // _savedLevels[i]. Both must be renewed together.
    _savedLevels = Levels();
    _savedGroups = Groups();
    _savedIds.clear();
    for (auto& row : _levelButtons)
        _savedIds.push_back(row->Id);
}

// Writes the rows to the work folder if they differ from the remembered pack, and tells whether
// they do. If nothing differs, the kept folder is removed.
bool LevelsPanel::KeepUnsavedWork()
{
    auto levels = Levels();
    if (levels == _savedLevels && Groups().Compare(_savedGroups)) {
        if (_onDisk) // else the pack may be half written
            ForgetKeptWork();
        return false;
    }
    // When the dropdown changes, _currentModesType already names the new pack while the rows still
    // belong to the old one. So the opened pack counts, and the chosen one only if none is open.
    auto mode = _openedModesType.value_or(_currentModesType);
    auto tag = Utilities::EnumText(mode);
    // The same folder is written again until it is forgotten or another pack is opened, so that
    // one piece of work doesn't pile up in many folders.
    if (_workFolder.empty())
        _workFolder = KeptWork::NewFolder(tag);
    SaveLoadUtils::SaveLevels(levels, _workFolder.parent_path(), _workFolder.filename());
    SaveLevelsGroup(tag, _workFolder);
    std::vector<int> origins;
    for (auto& row : _levelButtons) {
        // With saved Ids 5, 6, 7, rows with the Ids 7 and 9 get the origins 2 and -1: one moved
        // board and one new.
        auto saved = std::ranges::find(_savedIds, row->Id);
        origins.push_back(saved == _savedIds.end() ? -1 : static_cast<int>(saved - _savedIds.begin()));
    }
    KeptWork{PackFolder(mode), KeptWork::HashesOf(_savedLevels), _savedGroups, origins}.Write(_workFolder);
    return true;
}

void LevelsPanel::ForgetKeptWork()
{
    // An unset folder is no directory, so the call does no harm when nothing is kept.
    if (std::filesystem::is_directory(_workFolder))
        SaveLoadUtils::DeleteDirectory(_workFolder.parent_path(), _workFolder.filename());
    _workFolder.clear();
}

// A pack can be saved even when the data folder has no room for what is kept meanwhile.
void LevelsPanel::KeepWhileSaving(bool isWholePack)
try {
    // The boards must be in the folder before its record is replaced by the one for a whole pack.
    // If the rows equal the saved pack, there is nothing to mark.
    if (KeepUnsavedWork() && isWholePack)
        KeptWork{PackFolder()}.Write(_workFolder);
} catch (const std::exception& error) {
    Log::Warning(fmt::format("Boards can't be kept while they are saved: {}", error.what()));
}

// Whatever ends the program, no more than half a minute of work is lost.
Task<> LevelsPanel::KeepWorkNowAndThen()
{
    constexpr double pause = 30;
    for (auto kept = State();;) {
        // Unscaled, so that the pause doesn't hang on the speed of the game. The token ends the
        // loop, which has no other end, together with the panel.
        co_await Delay(pause, DestroyToken(), DelayKind::Unscaled);
        if (auto state = State(); state != kept)
            try {
                KeepUnsavedWork();
                // Moved on only after a success: if writing fails, the states still differ, and
                // the next round tries again.
                kept = std::move(state);
            } catch (const std::exception& error) {
                Log::Error(fmt::format("Boards that were not saved can't be kept: {}", error.what()));
            }
    }
}

std::vector<LevelData> LevelsPanel::Levels() const
{
    std::vector<LevelData> levels;
    for (auto& row : _levelButtons)
        levels.push_back(row->LevelData);
    return levels;
}

// Gathers the rows by order number. Numbers 1, 1, 2 become group 1 with the places 1 and 2, and
// group 2 with place 3. The first row of a group gives it its difficulty. A row whose number can't
// be read is logged and belongs to no group.
LevelsGroupsData LevelsPanel::Groups() const
{
    LevelsGroupsData data;
    for (std::size_t i = 0; i < _levelButtons.size(); ++i) {
        int number = 0;
        if (!_levelButtons[i]->TryGetLevelGroup(number))
            continue;
        if (!data.Find(number))
            data.LevelsGroups.push_back({number, {_levelButtons[i]->GroupDifficulty, {}}});
        std::ranges::find(data.LevelsGroups, number, &std::pair<int, LevelGroup>::first)
            ->second.GroupData.push_back(static_cast<int>(i) + 1);
    }
    return data;
}

void LevelsPanel::SaveLevelsGroup(const std::string& packName, const std::filesystem::path& levelsPath) const
{
    SaveLoadUtils::WriteIfChanged(GroupsPath(packName, levelsPath), Groups());
}

void LevelsPanel::OpenGroupLevelFile(const std::string& packName, const std::filesystem::path& levelsPath)
{
    if (!std::filesystem::exists(GroupsPath(packName, levelsPath)))
        return Log::Error("Can't Find LevelsGroup file for " + packName);
    FillLevelsGroup(ReadGroups(packName, levelsPath));
}

LevelsGroupsData LevelsPanel::ReadGroups(const std::string& packName, const std::filesystem::path& levelsPath) const
{
    auto path = GroupsPath(packName, levelsPath);
    // No file means no groups, without an error; OpenGroupLevelFile is the one that reports it.
    if (!std::filesystem::exists(path))
        return {};
    return Pimbrel::DataHelper::DeserializeFromJson<LevelsGroupsData>(SaveLoadUtils::ReadText(path), path.string());
}

LevelsPanel::SavedPack LevelsPanel::ReadPack() const
{
    auto folder = PackFolder();
    return {SaveLoadUtils::GetLevels(folder), ReadGroups(Utilities::EnumText(_currentModesType), folder)};
}

// The way back from Groups: places count from 1, hence the subtraction. Places for which there is
// no row are passed over, and rows that no group names keep their order.
void LevelsPanel::FillLevelsGroup(const LevelsGroupsData& levelsGroupsData)
{
    for (auto& [number, group] : levelsGroupsData.LevelsGroups)
        for (int position : group.GroupData)
            if (Handle<LevelButton> row; LevelPanelUtils::TryGetValueFromList(_levelButtons, position - 1, row)) {
                row->SetLevelGroupNumber(number);
                row->GroupDifficulty = group.LevelDifficultyType;
            }
}

// ---- Rows

void LevelsPanel::AddLevel()
{
    if (_currentLevelButton)
        _currentLevelButton->ResetButton();
    auto& added = InstantiateLevelButton(GridUtils::GetDefaultLevelData());
    // Selects the row by way of its click, to which InstantiateLevelButton has just subscribed.
    added.OnClickLevel();
    Detach(BringIntoView(added));
}

LevelButton& LevelsPanel::InstantiateLevelButton(LevelData levelData)
{
    // Taken before the new row joins the list, or it would be its own predecessor.
    Handle<LevelButton> last = _levelButtons.empty() ? nullptr : _levelButtons.back();
    auto& row = Templates::Spawn(_levelTemplate, _levelsRoot, _container).Require<LevelButton>();
    _levelButtons.emplace_back(row);
    row.Id = ++_lastId;
    row.InitializeLevelButton(std::move(levelData), static_cast<int>(_levelButtons.size()));
    row.ResetButton();
    // A level that belongs to no order would never be played.
    int group = 1;
    // A new row continues the order of the last one and shares its difficulty, as Groups stores
    // one difficulty for an order.
    if (last && last->TryGetLevelGroup(group))
        row.GroupDifficulty = last->GroupDifficulty;
    row.SetLevelGroupNumber(group);

    auto listen = [&](const Subject<LevelButton&>& clicks, void (LevelsPanel::*call)(LevelButton&)) {
        // Held by the row, so the subscription ends when the row is destroyed.
        row.UntilDestroyed() += clicks.Subscribe([this, call](LevelButton& clicked) { (this->*call)(clicked); });
    };
    listen(row.LevelButtonClick(), &LevelsPanel::OnLevelSelect);
    listen(row.LevelButtonUp(), &LevelsPanel::OnLevelUp);
    listen(row.LevelButtonDown(), &LevelsPanel::OnLevelDown);
    listen(row.LevelButtonCopy(), &LevelsPanel::OnLevelCopy);
    listen(row.LevelButtonDelete(), &LevelsPanel::OnLevelDelete);
    return row;
}

void LevelsPanel::DestroyLevelButton(LevelButton& row)
{
    // Leaves the list first, so that nobody who walks through the rows meets one whose node is
    // gone.
    std::erase(_levelButtons, Handle<LevelButton>(row));
    row.GetNode().Destroy();
}

void LevelsPanel::GenerateLevelButtons(const std::vector<LevelData>& levels)
{
    // A row has some forty nodes: hundreds of new ones would hold the editor up.
    ClearLevelButtons(levels.size());
    // With 5 rows and 3 levels, two rows are destroyed and three renewed; with 8 levels, five are
    // renewed and three made. A reused row gets a new Id, since it now stands for another board.
    for (int i = 0; auto& row : _levelButtons) {
        row->Id = ++_lastId;
        row->Renew(levels[static_cast<std::size_t>(i)], i + 1);
        ++i;
    }
    for (std::size_t i = _levelButtons.size(); i < levels.size(); ++i)
        InstantiateLevelButton(levels[i]);
}

void LevelsPanel::ClearLevelButtons(std::size_t kept)
{
    while (_levelButtons.size() > kept)
        DestroyLevelButton(*_levelButtons.back());
}

int LevelsPanel::PlaceOf(const LevelButton& row) const
{
    // Compares addresses, not boards, as two rows may hold equal levels. A row that isn't in the
    // list would give the number of rows.
    return static_cast<int>(std::ranges::find(_levelButtons, &row, &Handle<LevelButton>::Get) - _levelButtons.begin());
}

void LevelsPanel::OnLevelSelect(LevelButton& row)
{
    if (_currentLevelButton && _currentLevelButton != &row)
        _currentLevelButton->ResetButton();
    // Set before publishing, because listeners ask the panel for the current row, as
    // SkinController does.
    _currentLevelButton = row;
    _onLevelSelect.Publish(row);

    std::vector<SkinSettingsData> skins;
    for (auto& slot : row.LevelData.SkinsParams)
        skins.push_back({slot.SkinType, slot.IsRandom});
    _skinSettingsPanel->FillPanel(skins);
    std::vector<RandomSkinData> randomSkins;
    for (auto skin : row.LevelData.RandomSkinsTypes)
        randomSkins.push_back({skin});
    _randomSkinPanel->FillPanel(randomSkins);
    _rewardsDropPanel->FillPanel(row.LevelData.Rewards.value_or(std::vector<RewardData>()));
    RecalculateContainer();
    ApplyGroupData(row);
}

void LevelsPanel::ShowLevel(int position)
{
    // Places count from 1. One outside the list throws, which also holds for 0.
    auto& row = *_levelButtons.at(static_cast<std::size_t>(position) - 1);
    row.OnClickLevel();
    Detach(BringIntoView(row));
}

void LevelsPanel::OnLevelUp(LevelButton& row)
{
    // Up means the next higher place, and the last row changes with the first: of three rows,
    // index 2 goes to 0.
    int count = static_cast<int>(_levelButtons.size()), i = PlaceOf(row), j = (i + 1) % count;
    if (count > 1)
        SwapLevelsPositions(row, *_levelButtons[static_cast<std::size_t>(j)], i, j);
}

void LevelsPanel::OnLevelDown(LevelButton& row)
{
    // The count is added to keep the remainder from becoming negative: of three rows, index 0 goes
    // to (0 + 3 - 1) % 3 = 2.
    int count = static_cast<int>(_levelButtons.size()), i = PlaceOf(row), j = (i + count - 1) % count;
    if (count > 1)
        SwapLevelsPositions(row, *_levelButtons[static_cast<std::size_t>(j)], i, j);
}

void LevelsPanel::SwapLevelsPositions(LevelButton& first, LevelButton& second, int firstPosition, int secondPosition)
{
    std::swap(_levelButtons[static_cast<std::size_t>(firstPosition)],
              _levelButtons[static_cast<std::size_t>(secondPosition)]);
    // The lower place first: the other one no longer shifts it.
    auto place = [&](LevelButton& row, int position) { row.GetNode().SetSiblingIndex(position); };
    // For A, B, C with A and C changing places: C goes to 0, which gives C, A, B, and then A goes
    // to 2, which gives C, B, A.
    if (firstPosition < secondPosition) {
        place(second, firstPosition);
        place(first, secondPosition);
    } else {
        place(first, secondPosition);
        place(second, firstPosition);
    }
    first.UpdateLevelButtonPosition(secondPosition + 1);
    second.UpdateLevelButtonPosition(firstPosition + 1);
    // The rows have changed places but brought their orders along. Changing these back leaves each
    // of the two places with the order it had.
    first.SwapOrders(second);
    // The selected row may be one of the two, so the dropdown is set to its difficulty again.
    if (_currentLevelButton)
        ApplyGroupData(*_currentLevelButton);
}

void LevelsPanel::OnLevelDelete(LevelButton& row)
{
    if (_levelButtons.size() < 2 || _currentLevelButton == &row)
        return Log::Warning("The selected board stays: select another one to delete it");
    Log::Info(row.InfoText() + " is deleted; \"Undo\" brings it back");
    DestroyLevelButton(row);
    // The rows behind the deleted one move up, which changes their titles and lesson marks.
    UpdateLevelsInfoText();
    RecalculateContainer();
}

void LevelsPanel::OnLevelCopy(LevelButton& row)
{
    // The copy goes to the end of the list with an Id of its own, so it counts as a new board and
    // not as the one it came from.
    auto& copy = InstantiateLevelButton(row.LevelData);
    RecalculateContainer();
    Detach(BringIntoView(copy));
    Log::Info(fmt::format("{} is a copy of {}; {} stays open", copy.InfoText(), row.InfoText(),
                          _currentLevelButton->InfoText()));
}

void LevelsPanel::ChangeLevelPosition()
{
    int position = 0;
    if (!UiHelper::TryParseValue(*_changeLevelPositionInputField, 1, position) ||
        position > static_cast<int>(_levelButtons.size()))
        return;
    // A copy of the handle, which is still needed after the one in the list has been erased.
    auto row = _currentLevelButton;
    // Before the row is taken out, while the index still names the row that stands there now.
    // Moving place 5 to place 2 takes the order of the second row and inserts at index 1.
    row->TakeOrderOf(*_levelButtons[static_cast<std::size_t>(position - 1)]);
    std::erase(_levelButtons, row);
    _levelButtons.insert(_levelButtons.begin() + position - 1, row);
    row->GetNode().SetSiblingIndex(position - 1);
    UpdateLevelsInfoText();
    ApplyGroupData(*row);
    Detach(BringIntoView(*row));
}

void LevelsPanel::UpdateLevelsInfoText()
{
    for (std::size_t i = 0; i < _levelButtons.size(); ++i)
        _levelButtons[i]->UpdateLevelButtonPosition(static_cast<int>(i) + 1);
}

void LevelsPanel::RecalculateContainer() { Detach(RecalculateContainerAsync()); }

Task<> LevelsPanel::RecalculateContainerAsync()
{
    if (!_contentSizeFitter)
        co_return;
    // Off for one frame and on again, which makes the fitter measure the list with the rows it has
    // then.
    _contentSizeFitter->SetEnabled(false);
    co_await NextFrame(DestroyToken());
    _contentSizeFitter->SetEnabled(true);
}

Task<> LevelsPanel::BringIntoView(LevelButton& row)
{
    // The row may be destroyed during the frames of waiting, and the handle tells so where a
    // reference could not.
    Handle<LevelButton> shown = row;
    for (int i = 0; i < 2; ++i) // until the list is laid out anew
        co_await NextFrame(DestroyToken());
    auto& window = *_levelsRoot->Parent();
    auto& view = window.Require<ScrollView>();
    if (!shown)
        co_return;
    view.Refresh();
    auto toWindow = window.WorldMatrix().Inverse();
    auto corners = shown->GetNode().WorldCorners();
    float low = toWindow.Apply(corners[0]).y, high = toWindow.Apply(corners[1]).y;
    auto room = window.LocalRect();
    // Measured in the window's own space. In a window from 0 to 100, a row from 110 to 130 gives
    // -30, one from -20 to 0 gives 20, and one that is fully inside gives 0.
    float way = high > room.Max().y ? room.Max().y - high : std::max(room.Min().y - low, 0.f);
    view.SetContentPosition(view.ContentPosition() + Vector2{0, way});
}

// ---- Orders and stars

void LevelsPanel::InitializeLevelsCategoryDropDown()
{
    UiHelper::InitDropDown(*_levelsCategoryDropdown, ModesType{});
    UiHelper::InitDropDown(*_groupDifficultyDropdown, LevelDifficultyType{});
    UntilDestroyed() += _levelsCategoryDropdown->Value.SubscribeChanges([this](int option) {
        // The pack must be current before it is opened, as OpenLevels reads _currentModesType.
        OnChangeLevelsCategoryDropDown(option);
        OpenLevels();
    });
    UntilDestroyed() += _groupDifficultyDropdown->Value.SubscribeChanges(
        [this](int option) { OnChangeGroupDifficultyDropdown(option); });
    // Called directly, past the subscription, so that the start of the panel doesn't open a pack;
    // the starter does that later.
    OnChangeLevelsCategoryDropDown(0);
}

void LevelsPanel::OnChangeLevelsCategoryDropDown(int option)
{
    _levelsCategoryDropdown->Value.SetSilently(option);
    _currentModesType = UiHelper::Chosen<ModesType>(*_levelsCategoryDropdown);
    _saveLevelsButton->Interactable = MaySave();
}

void LevelsPanel::OnChangeGroupDifficultyDropdown(int)
{
    int current = 0;
    if (!_currentLevelButton->TryGetLevelGroup(current))
        return;
    // Difficulty belongs to the order, so the rows that share the number get it together.
    // Otherwise Groups would save that of the first row for them all.
    for (auto& row : _levelButtons)
        if (int number = 0; row->TryGetLevelGroup(number) && number == current)
            row->GroupDifficulty = UiHelper::Chosen<LevelDifficultyType>(*_groupDifficultyDropdown);
}

void LevelsPanel::ApplyGroupData(const LevelButton& row)
{
    UiHelper::Choose(*_groupDifficultyDropdown, Utilities::EnumName(row.GroupDifficulty));
}

void LevelsPanel::FillGroupsNumber()
{
    int size = 0, number = 1;
    UiHelper::TryParseValue(*_groupSizeInputField, 1, size);
    // With a size of 2, five rows get 1, 1, 2, 2, 3. With a size of 0 the number never rises, and
    // the whole list becomes order 1.
    for (std::size_t i = 0; i < _levelButtons.size(); ++i) {
        _levelButtons[i]->SetLevelGroupNumber(number);
        if (size > 0 && (i + 1) % static_cast<std::size_t>(size) == 0)
            ++number;
    }
}

void LevelsPanel::FillStars()
{
    int count = 0;
    UiHelper::TryParseValue(*_starsValueInputField, 1, count);
    auto star = Utilities::EnumText(RewardsType::Star);
    for (auto& row : _levelButtons) {
        auto rewards = row->LevelData.Rewards.value_or(std::vector<RewardData>());
        // Former stars go first, so filling twice doesn't give a board two star rewards. Other
        // rewards stay.
        std::erase_if(rewards, [&](auto& reward) { return reward.Id == star; });
        rewards.push_back({star, count});
        row->LevelData.Rewards = std::move(rewards);
    }
    // The loop has just given each row a list, so the optional can't be empty here.
    _rewardsDropPanel->FillPanel(*_currentLevelButton->LevelData.Rewards);
}

// ---- What can be taken back

PackState LevelsPanel::State() const
{
    PackState state;
    for (auto& row : _levelButtons) {
        state.Levels.push_back(row->LevelData);
        state.Rows.push_back({row->Id, row->OrderNumber(), row->GroupDifficulty});
    }
    return state;
}

void LevelsPanel::Undo()
{
    // A change made since the last LateUpdate isn't in the history yet. Without this line it would
    // be skipped over.
    _history.Note(State());
    auto present = State();
    auto before = _history.TakeBack();
    if (!before)
        return Log::Info("There is nothing to take back");
    // The first board that differs is shown. If just an order or a difficulty changed, there is
    // none, the search ends at the size, and the last board is taken.
    auto changed =
        static_cast<std::size_t>(std::ranges::mismatch(before->Levels, present.Levels).in1 - before->Levels.begin());
    ShowState(*before, std::min(changed, before->Levels.size() - 1));
    // The history is given the state that the rows really show now, so that the next LateUpdate
    // compares with this and not with the state before the undo.
    _history.Settle(State());
    Log::Info(fmt::format("Taken back; {} is shown", _currentLevelButton->InfoText()));
}

void LevelsPanel::ShowState(const PackState& state, std::size_t selected)
{
    // With the same count the rows are simply filled again. In both cases the loop sets their
    // contents, Ids and orders, so nothing of the former state remains in them.
    if (state.Levels.size() != _levelButtons.size())
        GenerateLevelButtons(state.Levels);
    for (std::size_t i = 0; i < _levelButtons.size(); ++i) {
        auto& row = *_levelButtons[i];
        row.UpdateLevelButton(state.Levels[i], static_cast<int>(i) + 1);
        row.Id = state.Rows[i].Id;
        row.SetOrderNumber(state.Rows[i].OrderNumber);
        row.GroupDifficulty = state.Rows[i].Difficulty;
    }
    // The click behind it also refills the panels for skins and rewards, which still show the
    // former level.
    ShowLevel(static_cast<int>(selected) + 1);
}

// ---- Lessons

// They show moves of the boards that the game ships in their places.
void LevelsPanel::WarnOfLessons()
{
    if (_openedModesType != ModesType::Common)
        return;
    // Goes through the saved places and not the rows, so that a lesson is also noticed when the
    // list has become too short for it.
    for (int place = 1; place <= static_cast<int>(_savedLevels.size()); ++place) {
        if (!LevelPanelUtils::HasLesson(ModesType::Common, place))
            continue;
        auto i = static_cast<std::size_t>(place) - 1;
        // Just the painted cells count; other moves, offsets or rewards leave a lesson alone.
        bool isChanged =
            i >= _levelButtons.size() || _levelButtons[i]->LevelData.InitialValues != _savedLevels[i].InitialValues;
        if (!isChanged)
            _changedLessons.erase(place);
        else if (_changedLessons.insert(place).second)
            Log::Warning(
                fmt::format("Level_{} carries a lesson, which stays away if another board takes its place", place));
    }
}

// ---- Preview

void LevelsPanel::ShowGameplay()
{
    _gridSection->SetActive(false);
    _gameplayPanel->ShowMasks(true);
    _gameplayPanel->GetNode().SetActive(true);
    // Subscribed anew for each preview and given up in HideGameplay, so that hiding the panel ends
    // one session once.
    _gameplaySubscriber = _gameplayPanel->OnHide().Subscribe([this](bool) { HideGameplay(); });
    _gameplayManager->StartSession(_currentLevelButton->LevelData);
}

void LevelsPanel::HideGameplay()
{
    _gameplayPanel->GetNode().SetActive(false);
    _gameplaySubscriber.Dispose();
    // The session ends before the grid comes back, which also gives Undo its key again.
    _gameplayManager->EndSession();
    _gridSection->SetActive(true);
}

void LevelsPanel::UpdateScreenShotProgress(int index, int count)
{
    // An inactive panel marks the first call of a run. The flag is lowered then, so that a run
    // cancelled earlier doesn't stop the new one, and later calls don't subscribe again.
    if (!_screenShotsSaverPanel->GetNode().IsActive()) {
        _cancelScreenShotsSaving = false;
        _cancelScreenShotsSaveSubscriber = _screenShotsSaverPanel->OnCanceled().Subscribe(
            [this](bool isCanceled) { _cancelScreenShotsSaving = isCanceled; });
        _screenShotsSaverPanel->GetNode().SetActive(true);
    }
    _screenShotsSaverPanel->UpdateProgress(index, count);
}

void LevelsPanel::HideScreenShotProgress()
{
    // Besides hiding the panel, this makes the next UpdateScreenShotProgress start a new run.
    _screenShotsSaverPanel->GetNode().SetActive(false);
    _cancelScreenShotsSaveSubscriber.Dispose();
}

} // namespace Corvanne::LevelEditor
