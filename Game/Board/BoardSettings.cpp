/*
 * Turns cells into places in the world, hands out the boxes the board shares, and passes haptics
 * and sounds on to the services. Sizes and places come from the level, so Initialize has to run
 * before anything asks for a position. Sounds with a time-out share one table of end times, keyed
 * by the sound's text; both playing and silencing write to it.
 */
#include "Game/Board/BoardSettings.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/IdleController.hpp"
#include "Game/Board/Packages/PackagesController.hpp"
#include "Game/Board/PimbrelSound.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoardSettings);

void BoardSettings::Initialize(std::shared_ptr<const Gameplay::LevelData> level) { _currentLevel = std::move(level); }

Subscription BoardSettings::Close()
{
    // The count is shared with the subscription, which can therefore outlive this component. Two
    // holders make it 2, and the board counts as closed until both have let go.
    ++*_closings;
    return Subscription([closings = _closings] { --*closings; });
}

const Gameplay::LevelData& BoardSettings::LevelData() const
{
    if (!_currentLevel)
        throw std::logic_error("The board was asked for its size before it had a level");
    return *_currentLevel;
}

Vector3 BoardSettings::GetCellPosition(Vector2 coord) const
{
    auto root = _boxController->GetNode().WorldPosition();
    auto position = GetCellPosition(Columns(), coord.x + root.x, coord.y + root.y);
    position.z = root.z;
    return position;
}

Vector3 BoardSettings::GetCellPosition(int columns, float x, float y) const
{
    // Centred on zero: with 5 columns x = 0 lies 2 steps to the left and x = 4 lies 2 to the
    // right; with 4 columns the ends are 1.5 steps away.
    return {OffsetX() * (x - (columns - 1) / 2.f), OffsetY() * (y - (Rows() - 1) / 2.f), 0};
}

Vector3 BoardSettings::GetItemPosition(Coord coord) const
{
    auto position = GetCellPosition(coord);
    // Row 0 adds 1 to the depth, row 3 adds 1.15.
    position.z += 1 + 0.05f * coord.Y;
    return position;
}

BoxObject& BoardSettings::GetBox(Coord coord) const
{
    if (auto box = _boxController->TryGetBox(coord))
        return *box;
    throw std::out_of_range("Not found box for " + ToText(coord));
}

void BoardSettings::InvokeHaptic(Core::HapticType type) { _vibrationService->PerformHaptic(type); }

void BoardSettings::InvokeSound(PimbrelSound sound) { _audioService->TryPlay(Core::SoundId(sound).ToString()); }

void BoardSettings::InvokeSound(PimbrelSound sound, float timeOut, std::span<const PimbrelSound> excludedRange)
{
    // The sound's own end time is tested in the string overload, so an empty range leaves just
    // that test.
    auto isSilenced = [this](PimbrelSound other) { return IsSilenced(Core::SoundId(other).ToString()); };
    if (std::ranges::none_of(excludedRange, isSilenced))
        InvokeSound(Core::SoundId(sound).ToString(), timeOut);
}

void BoardSettings::InvokeSound(const std::string& sound, float timeOut)
{
    if (IsSilenced(sound))
        return;
    _silentUntil[sound] = Time::Now() + timeOut;
    _audioService->TryPlay(sound);
}

void BoardSettings::Silence(PimbrelSound sound, float seconds)
{
    // Replaces an earlier end time, even a later one, so a short call can cut a long silence.
    _silentUntil[Core::SoundId(sound).ToString()] = Time::Now() + seconds;
}

bool BoardSettings::IsSilenced(const std::string& sound) const
{
    auto found = _silentUntil.find(sound);
    return found != _silentUntil.end() && Time::Now() < found->second;
}

const ICellLocker& BoardSettings::CellLocker() const
{
    static const ICellLocker none;
    return _cellLocker ? *_cellLocker : none;
}

void BoardSettings::Describe(MemberTable& table)
{
    table.Member("BoxController", &BoardSettings::_boxController).Required();
    table.Member("IdleController", &BoardSettings::_idleController).Required();
    table.Member("PackagesController", &BoardSettings::_packagesController).Required();
    table.Member("BackgroundController", &BoardSettings::_backgroundController).Required();
}

} // namespace Corvanne::Pimbrel
