#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "LevelEditor/Files/ParseCSV.hpp"

#include <map>

namespace Corvanne::LevelEditor {

class LevelButton;
class LevelsPanel;
class ValidationPanel;

// Checks the whole pack: whether levels show only pictures that a table allows them, whether the tiles of every picture
// fill a box, and whether the game would refuse a level. It can also give levels the pictures of the table.
class Validator final : public Component {
public:
    using WrongSkins = std::map<int, std::vector<SkinType>>; // by the level's place in the list

    void Initialize();
    // The pictures that levels show against the table; false with nothing wrong if there is no table.
    bool LoadRandomSkins(WrongSkins& wrongTypes, std::vector<AvailableSkins>& availableSkinsList);
    bool TryValidateLevels();
    // Gives the levels the table's pictures as random pools.
    void LoadRandomSkins();
    void ApplyValidSkins();
    bool TrySetValidSkin(LevelButton& row, SkinType wrongSkinType, std::vector<SkinType>& availableSkins);
    static SkinType FindValidSkin(SkinType wrongSkinType, const std::vector<SkinType>& availableSkins);
    // Lists what the game would refuse, and boards that can't be won. Those that are known already are not played
    // through.
    void ShowRefusedLevels(const std::vector<LevelData>& known);
    static void Describe(MemberTable& table);

private:
    std::string TablePath();
    LevelButton* RowAt(int levelNumber) const; // null, after a message, if there is none
    void AddRefusedLevels(const std::vector<LevelData>& known);
    static std::string FindDoubt(const LevelData& level); // whether it can be won; empty for none
    bool CheckPieces(int levelNumber, const LevelButton& row);

    Handle<InputField> _path;
    Handle<Toggle> _isIgnoreValidateSkins;
    Handle<Button> _loadAvailableSkins, _applyValidSkins, _validationButton;
    Need<ValidationPanel> _validationPanel{this};
    Need<LevelsPanel> _levelsPanel{this};
    std::string _ownPath; // as it was filled in
};

} // namespace Corvanne::LevelEditor
