#pragma once

#include "Game/Board/Cells/CellObject.hpp"

namespace Corvanne {
class ParticleSystem;
class SpriteRenderer;
} // namespace Corvanne

namespace Corvanne::Pimbrel {

class IconsConfig;

// A tile of food: it glows and leaves a trail while it is lifted, lands with weight, shakes under ice, and waits
// unseen under a cover.
class TileCellObject final : public CellObject {
public:
    void Initialize(const MergesCell& info, SkinType skin) override;

    void ShowIdleEffect() override;
    void ShowSelectingEffect() override;
    void ShowSelectedEffect() override;
    void ReleaseSelectedEffect() override;
    void ShowDragEffect() override;
    void ShowShiftingEffect() override;
    void ShowShiftedEffect() override;
    void ReleaseShiftedEffect() override;

    void ShowIceShaking() override { Detach(ShakeUnderIce()); }
    void ShowIceUndo() override;

    void SetActiveState(bool active) override { _root->SetActive(active && IsBase()); }
    void AnimateActiveState() override; // it pops into view

    static void Describe(MemberTable& table);

protected:
    void Dispose() override;
    void SetupSkin(SkinType skin) override;

private:
    void SetSelected(bool selected);
    void SetGlow(bool glows);
    void ApplyShiftBooster(bool isForce);
    Task<> HideShiftBooster();
    Task<> ShakeUnderIce();

    Handle<Node> _body; // turned as the tile lies
    Handle<SpriteRenderer> _icon, _selected, _shadow;
    Handle<ParticleSystem> _trailEffect, _burstEffect;
    Handle<Animator> _animator, _shiftingAnimator;

    Need<IconsConfig> _iconsConfig{this};
    bool _isSelected = false;
};

} // namespace Corvanne::Pimbrel
