#pragma once

#include "Game/Board/Cells/CellObject.hpp"

namespace Corvanne::Pimbrel {

// An oven, which bakes a new tile when its box has been emptied, as long as it has bakes left. Every task ends when the
// oven has come to rest again.
class OvenCellObject final : public CellObject {
public:
    void Initialize(const MergesCell& info, SkinType skin) override;
    Task<> UpdateCell(MergesCell info) override;
    Task<> ShowDestroyEffect() override;
    void ShowIdleEffect() override;

    // ---- One bake: start, UpdateCell with the new value, end
    Task<> PlayStartChangeAnim();
    Task<> PlayEndChangeAnim();
    Task<> WaitApplyAnim() { return WaitComplete(_animator); }

    static void Describe(MemberTable& table);

private:
    // "set_state_1" while there are bakes left, "set_state_0" after the last one.
    std::string StateName(std::string_view state) const;

    Handle<Animator> _animator;
};

} // namespace Corvanne::Pimbrel
