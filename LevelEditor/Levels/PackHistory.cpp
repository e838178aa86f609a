/*
 * Keeps undo as whole snapshots: noting a state that differs pushes the one before it onto a
 * stack, and taking back pops it.
 */
#include "LevelEditor/Levels/PackHistory.hpp"

namespace Corvanne::LevelEditor {

namespace {

constexpr std::size_t Limit = 100;

}

void PackHistory::Begin(PackState state)
{
    _present = std::move(state);
    _past.clear();
}

bool PackHistory::Note(PackState state)
{
    if (state == _present)
        return false;
    _past.push_back(std::exchange(_present, std::move(state)));
    // With 100 states kept, the 101st change drops the oldest.
    if (_past.size() > Limit)
        _past.erase(_past.begin());
    return true;
}

std::optional<PackState> PackHistory::TakeBack()
{
    if (_past.empty())
        return {};
    // Made the present too, so noting it again adds no step.
    _present = std::move(_past.back());
    _past.pop_back();
    return _present;
}

} // namespace Corvanne::LevelEditor
