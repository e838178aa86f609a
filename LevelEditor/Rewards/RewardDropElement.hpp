/*
 * Declares an entry that holds one reward and tells its listeners when its type or count is
 * edited.
 */
#pragma once

#include "LevelEditor/Panels/DropPanelElement.hpp"

namespace Corvanne::LevelEditor {

// A reward of the level: what, and how much.
class RewardDropElement final : public DropPanelElement<RewardData> {
public:
    // The upper limit for a typed count, with 1 as the lower; a stored count is shown as it is.
    static constexpr int MaxCount = 10;

    const Subject<RewardDropElement&>& OnChange() const { return _change; }
    void ChangeTypeDropValue(int option) override;
    void ChangeDropValue(const std::string& text) override;
    static void Describe(MemberTable& table) { DropPanelElement::Describe(table); }

private:
    void InitializeTypeDropDown() override;
    void InitializeDropValue() override;

    Subject<RewardDropElement&> _change;
};

} // namespace Corvanne::LevelEditor
