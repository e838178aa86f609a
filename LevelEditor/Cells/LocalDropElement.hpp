#pragma once

#include "LevelEditor/Pictures/SkinElement.hpp"

namespace Corvanne::LevelEditor {

// A tile that the oven bakes.
class LocalDropElement final : public SkinElement<LocalDropData> {
public:
    SkinType CurrentSkin = SkinType::None; // the picture that is shown now
    const Subject<LocalDropElement&>& OnSkinChange() const { return _skinChange; }

    void Initialize(const LocalDropData& dropData) override;
    void ChangeTypeDropValue(int option) override;
    static void Describe(MemberTable& table) { SkinElement::Describe(table); }

private:
    std::vector<SkinType> Candidates() const override;
    SkinType Shown() const override { return CurrentSkin; }

    Subject<LocalDropElement&> _skinChange;
};

} // namespace Corvanne::LevelEditor
