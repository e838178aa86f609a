/*
 * Turns input on one picture entry into two messages, a changed random flag and a swap of
 * pictures. The flag is stored in the entry's data before it is published, while a swap is only
 * announced: the data still holds the old picture then.
 */
#include "LevelEditor/Pictures/SkinSettingsElement.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SkinSettingsElement);

void SkinSettingsElement::Describe(MemberTable& table)
{
    SkinElement::Describe(table);
    table.Member("IsRandomToggle", &SkinSettingsElement::_isRandomToggle).Required();
}

void SkinSettingsElement::Initialize(const SkinSettingsData& dropData)
{
    SkinElement::Initialize(dropData);
    // Silent and ahead of the subscription, so that showing the stored flag is not published as a
    // change.
    _isRandomToggle->IsOn.SetSilently(dropData.IsRandom);
    _listeners += _isRandomToggle->IsOn.SubscribeChanges([this](bool isOn) {
        DropData.IsRandom = isOn;
        _randomStateChange.Publish(*this);
    });
}

std::vector<SkinType> SkinSettingsElement::Candidates() const
{
    auto skins = LevelPanelUtils::GetUnusedSkins(Level());
    // Added so that the picture shown now is itself among the options.
    skins.push_back(DropData.SkinType);
    return skins;
}

void SkinSettingsElement::ChangeTypeDropValue(int)
{
    auto chosen = Chosen();
    if (SkinUtilities::GetSkinSize(chosen, CellDirection::Top) !=
        SkinUtilities::GetSkinSize(DropData.SkinType, CellDirection::Top)) {
        Log::Warning("A picture can only be replaced by one of the same size");
        // DropData still holds the old picture, so rebuilding the list puts the choice back.
        return InitializeTypeDropDown();
    }
    ShowIcon(chosen);
    _skinChange.Publish(DropData.SkinType, chosen);
}

} // namespace Corvanne::LevelEditor
