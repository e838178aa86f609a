/*
 * Decides for a level whether the mediator should want a banner, and can hide the banner for a
 * while. Hiding is held by a handle, which is released before the next level is judged.
 */
#include "Game/Services/AdsService.hpp"

#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

bool AdsService::HasBannerForLevel(int levelIndex) const
{
    if (_progress->CurrentMode() == Gameplay::ModesType::Repeat)
        return true;
    auto& taught = _config->TutorialEnabler;
    switch (levelIndex) {
    case 0:
        return !taught.Step1;
    case 1:
        return !taught.Step2;
    case 2:
        return !taught.Step3;
    default:
        // The config counts levels from 1: with AdditionalBoxShowLevel at 5, index 4 has no
        // banner.
        return levelIndex + 1 != _config->AdditionalBoxShowLevel && levelIndex + 1 != _config->TransferShowLevel;
    }
}

void AdsService::CheckNeedBlockBannerOnLevel(int levelIndex)
{
    Clear();
    _mediator->IsBannerRequired() = HasBannerForLevel(levelIndex);
}

void AdsService::SetBannerVisible(bool isVisible)
{
    if (isVisible)
        return CheckNeedBlockBannerOnLevel(_progress->LevelPassedTotal() - 1);
    // A second call while hidden keeps the first handle instead of taking another.
    if (!_hidden)
        _hidden = _mediator->TemporaryDisableBanner();
    _mediator->IsBannerRequired() = false;
}

} // namespace Corvanne::Pimbrel
