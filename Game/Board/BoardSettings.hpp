#pragma once

#include "Engine/Scene/Node.hpp"
#include "Game/Board/ICellLocker.hpp"
#include "Rules/Levels/LevelData.hpp"

#include <memory>
#include <span>
#include <string>
#include <unordered_map>

namespace Corvanne::Core {
class AudioService;
class VibrationService;
enum class HapticType;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {
using Utilities::Coord;

class BackgroundController;
class BoxController;
class BoxObject;
class IdleController;
class PackagesController;
enum class PimbrelSound;

// Where everything on the board finds what it shares with the rest: the boxes, the place of each cell, and sounds that
// don't pile up when many views want to be heard at once.
class BoardSettings final : public Component {
public:
    bool LockAdditionalBox = false; // a tutorial keeps the player from locked extra slots
    bool LockShiftTips = false;     // and from hints about the shift booster

    // While one of these is held, boosters and extra slots can't be used: the player has something else to answer.
    Subscription Close();
    bool IsClosed() const { return *_closings > 0; }
    bool IsAdditionalBoxLocked() const { return LockAdditionalBox || IsClosed(); }

    // Before each board.
    void Initialize(std::shared_ptr<const Gameplay::LevelData> level);

    const Gameplay::LevelData& LevelData() const; // throws before the first board
    int Columns() const { return LevelData().Columns; }
    int Rows() const { return LevelData().Rows; }
    float OffsetX() const { return LevelData().ColumnsOffset; } // from one column to the next
    float OffsetY() const { return LevelData().RowsOffset; }

    // The middle of a cell in the world. Halves lie between two cells.
    Vector3 GetCellPosition(Vector2 coord) const;
    Vector3 GetCellPosition(Coord coord) const
    {
        return GetCellPosition(Vector2{static_cast<float>(coord.X), static_cast<float>(coord.Y)});
    }
    // The same from the middle of a board with so many columns.
    Vector3 GetCellPosition(int columns, float x, float y) const;
    // Where the view of a cell stands: higher rows lie deeper.
    Vector3 GetItemPosition(Coord coord) const;
    // The box with that anchor; throws if there is none.
    BoxObject& GetBox(Coord coord) const;

    void InvokeHaptic(Core::HapticType type);
    void InvokeSound(PimbrelSound sound);
    // Silent while one of the range (by default the sound itself) has played less than so many seconds ago.
    void InvokeSound(PimbrelSound sound, float timeOut, std::span<const PimbrelSound> excludedRange = {});
    void InvokeSound(const std::string& sound, float timeOut); // "PimbrelSound.Ice1"
    // As if it had played now.
    void Silence(PimbrelSound sound, float seconds);

    Pimbrel::BoxController& BoxController() const { return *_boxController; }
    Pimbrel::IdleController& IdleController() const { return *_idleController; }
    Pimbrel::PackagesController& PackagesController() const { return *_packagesController; }
    Pimbrel::BackgroundController& BackgroundController() const { return *_backgroundController; }
    const ICellLocker& CellLocker() const;

    static void Describe(MemberTable& table);

private:
    bool IsSilenced(const std::string& sound) const;

    Handle<Pimbrel::BoxController> _boxController;
    Handle<Pimbrel::IdleController> _idleController;
    Handle<Pimbrel::PackagesController> _packagesController;
    Handle<Pimbrel::BackgroundController> _backgroundController;

    Need<Core::VibrationService> _vibrationService{this};
    Need<Core::AudioService> _audioService{this};
    Need<ICellLocker*> _cellLocker{this};
    std::shared_ptr<int> _closings = std::make_shared<int>(0);
    std::shared_ptr<const Gameplay::LevelData> _currentLevel;
    std::unordered_map<std::string, double> _silentUntil; // sounds that have just played
};

} // namespace Corvanne::Pimbrel
