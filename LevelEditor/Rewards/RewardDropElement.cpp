/*
 * Edits one reward: a new type or count goes into DropData first and is published afterwards, so
 * that listeners read the new values.
 */
#include "LevelEditor/Rewards/RewardDropElement.hpp"

#include "LevelEditor/Rewards/RewardsType.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RewardDropElement);

void RewardDropElement::InitializeTypeDropDown()
{
    std::vector<std::string> ids;
    for (auto& reward : Utilities::EnumMembers<RewardsType>())
        ids.emplace_back(reward.text);
    TypeDropDownFiled().SetTexts(ids);
    UiHelper::Choose(TypeDropDownFiled(), DropData.Id);
}

// Silently: only what is typed is brought within the limits.
void RewardDropElement::InitializeDropValue() { DropValueField()->Text.SetSilently(std::to_string(DropData.Count)); }

void RewardDropElement::ChangeTypeDropValue(int)
{
    // The text is stored and not the option's index, so a changed order of options leaves stored
    // ids valid.
    DropData.Id = TypeDropDownFiled().ChosenText();
    _change.Publish(*this);
}

void RewardDropElement::ChangeDropValue(const std::string& text)
{
    UiHelper::TryParseValue(text, 1, MaxCount, DropData.Count);
    // Published even if the text could not be read.
    _change.Publish(*this);
}

} // namespace Corvanne::LevelEditor
