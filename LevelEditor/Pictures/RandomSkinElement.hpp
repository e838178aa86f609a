#pragma once

#include "LevelEditor/Pictures/SkinElement.hpp"

namespace Corvanne::LevelEditor {

// One of the pictures that the game may draw for kinds whose picture is random.
class RandomSkinElement final : public SkinElement<RandomSkinData> {
public:
    const Subject<RandomSkinElement&>& OnSkinChange() const { return _skinChange; }
    void ChangeTypeDropValue(int option) override;
    static void Describe(MemberTable& table) { SkinElement::Describe(table); }

private:
    std::vector<SkinType> Candidates() const override;

    Subject<RandomSkinElement&> _skinChange;
};

} // namespace Corvanne::LevelEditor
