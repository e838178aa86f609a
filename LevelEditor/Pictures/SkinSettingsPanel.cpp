/*
 * Keeps the list of pictures in step with the level: each recalculation of the skins rebuilds the
 * entries and hands the same slots to the random panel. Changes travel back from the entries. A
 * random flag is written straight into the current level's slot, while a swapped picture goes
 * through the level button, which is clicked a frame later.
 */
#include "LevelEditor/Pictures/SkinSettingsPanel.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SkinSettingsPanel);

void SkinSettingsPanel::Initialize()
{
    DropPanel::Initialize();
    _recalculation = _skinController->SkinRecalculated().Subscribe([this](auto& slots) { OnSkinRecalculated(slots); });
}

void SkinSettingsPanel::Dispose()
{
    DropPanel::Dispose();
    _recalculation.Dispose();
}

void SkinSettingsPanel::OnSkinRecalculated(const std::vector<SkinParam>& slots)
{
    std::vector<SkinSettingsData> datas;
    for (auto& slot : slots)
        datas.push_back({slot.SkinType, slot.IsRandom});
    FillPanel(datas);
    _randomSkinPanel->Recalculate(slots);
}

void SkinSettingsPanel::FillPanel(const std::vector<SkinSettingsData>& dropDatas)
{
    ClearPanel();
    for (auto& data : dropDatas) {
        auto& element = CreateDropObject(data, _config->SkinSettingsElement);
        // The entry holds both of its subscriptions, so they end with it.
        element.UntilDestroyed() +=
            element.OnRandomStateChange().Subscribe([this](auto& changed) { SkinSettingsChange(changed); });
        element.UntilDestroyed() += element.OnSkinChange().Subscribe(
            [this](SkinType oldSkin, SkinType newSkin) { Detach(Save(oldSkin, newSkin)); });
    }
}

void SkinSettingsPanel::SkinSettingsChange(const SkinSettingsElement& element)
{
    auto& slots = _levelsPanel->CurrentLevelButton()->LevelData.SkinsParams;
    // Slots are matched by picture and not by position; if none has this picture, nothing is
    // written.
    auto slot = std::ranges::find(slots, element.DropData.SkinType, &SkinParam::SkinType);
    if (slot != slots.end())
        slot->IsRandom = element.DropData.IsRandom;
}

// The whole editor shows the level anew, once the present event has ended.
Task<> SkinSettingsPanel::Save(SkinType oldSkin, SkinType newSkin)
{
    _levelsPanel->CurrentLevelButton()->ChangeSkinsData(oldSkin, newSkin);
    co_await NextFrame(DestroyToken());
    // The button is looked up again after the wait, so this clicks whichever level is current by
    // then.
    _levelsPanel->CurrentLevelButton()->OnClickLevel();
}

} // namespace Corvanne::LevelEditor
