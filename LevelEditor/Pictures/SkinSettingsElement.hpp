#pragma once

#include "Engine/Widgets/Toggle.hpp"
#include "LevelEditor/Pictures/SkinElement.hpp"

namespace Corvanne::LevelEditor {

// The picture of one kind of tile, and whether the game may replace it by another one of its size.
class SkinSettingsElement final : public SkinElement<SkinSettingsData> {
public:
    bool IsRandomState() const { return _isRandomToggle->IsOn.Value(); }
    const Subject<SkinSettingsElement&>& OnRandomStateChange() const { return _randomStateChange; }
    // With the old picture and the new one.
    const Subject<SkinType, SkinType>& OnSkinChange() const { return _skinChange; }

    void Initialize(const SkinSettingsData& dropData) override;
    void ChangeTypeDropValue(int option) override;
    static void Describe(MemberTable& table);

private:
    std::vector<SkinType> Candidates() const override;

    Handle<Toggle> _isRandomToggle;
    Subject<SkinSettingsElement&> _randomStateChange;
    Subject<SkinType, SkinType> _skinChange;
};

} // namespace Corvanne::LevelEditor
