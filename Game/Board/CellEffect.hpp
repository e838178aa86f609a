#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

enum class CellEffectType { None };
constexpr auto EnumTable(CellEffectType) { return Utilities::OwnNames<CellEffectType>(); }

// A short-lived picture on the board, such as a puff of sparkles. It goes out with the board and does not come back
// with it.
class CellEffect : public Component {
public:
    void Initialize(CellEffectType type);
    CellEffectType Type() const { return _type; }
    Vector3 StartPosition() const { return _startPosition; } // in the world

    // Ends when the effect has been shown and may be taken away.
    virtual Task<> Destroy() { return FinishedTask(); }
    // For effects that come in sizes: columns and rows.
    virtual void ChangeStartSize(Vector2) {}

    void Disabled() override { GetNode().SetActive(false); }

private:
    CellEffectType _type = CellEffectType::None;
    Vector3 _startPosition;
};

} // namespace Corvanne::Pimbrel
