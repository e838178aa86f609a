#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Render/Image.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Panels/DropPanelElement.hpp"

namespace Corvanne::LevelEditor {

// An entry that stands for a picture: it shows it and offers others. What is on offer changes with the level, so it is
// gathered anew whenever the pointer comes.
template <class TDropData>
class SkinElement : public DropPanelElement<TDropData>, public IPointerEnter {
public:
    void OnPointerEnter(PointerEvent&) override
    {
        if (!this->TypeDropDownFiled().IsOpen())
            InitializeTypeDropDown();
    }
    static void Describe(MemberTable& table)
    {
        DropPanelElement<TDropData>::Describe(table);
        table.Member("Icon", &SkinElement::_icon).Required();
    }

protected:
    virtual std::vector<SkinType> Candidates() const = 0;
    virtual SkinType Shown() const { return this->DropData.SkinType; }
    void InitializeTypeDropDown() override
    {
        auto& dropdown = this->TypeDropDownFiled();
        UiHelper::InitDropDown(dropdown, Candidates(), *_iconsConfig);
        UiHelper::Choose(dropdown, Utilities::EnumName(Shown()));
        ShowIcon(Shown());
    }
    SkinType Chosen() const { return UiHelper::Chosen<SkinType>(this->TypeDropDownFiled()); }
    void ShowIcon(SkinType skin) { _icon->Sprite = _iconsConfig->GetSkinIcon(skin); }
    const LevelData& Level() const { return _levelsPanel->CurrentLevelButton()->LevelData; }

private:
    Handle<Image> _icon;
    Need<LevelsPanel> _levelsPanel{this};
    Need<IconsConfig> _iconsConfig{this};
};

} // namespace Corvanne::LevelEditor
