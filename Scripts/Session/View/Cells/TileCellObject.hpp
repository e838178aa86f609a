#pragma once

#include "Scripts/Session/View/Cells/CellObject.hpp"
#include "Scripts/Session/View/IIceShakingObject.hpp"

namespace Corvanne::Engine {
class ParticleSystem;
class SpriteRenderer;
} // namespace Corvanne::Engine

namespace Corvanne::Pimbrel {

class IconsConfig;

// How a tile lies that covers so many columns and rows.
struct TileVariant {
    Vector2 Size{1, 1};
    Vector2 Position; // of the picture's middle, from the middle of the tile's first cell
    float Rotation = 0;
    Vector2 Touch{2, 2}; // the part that a finger can touch

    static void Describe(MemberTable& table);
};

// A tile of food: it glows and leaves a trail while it is lifted, lands with weight, shakes under ice, and waits
// unseen under a cover.
class TileCellObject final : public CellObject, public IIceShakingObject {
public:
    void Construct(BoardSettings& boardSettings, MergesConfig& mergesConfig, Core::AudioService& audioService,
                   IconsConfig& iconsConfig);
    void Initialize(const MergesCell& info, SkinType skin) override;

    void ShowIdleEffect() override;
    void ShowSelectingEffect() override;
    void ShowSelectedEffect() override;
    void ReleaseSelectedEffect() override;
    void ShowDragEffect() override;
    void ShowShiftingEffect() override;
    void ShowShiftedEffect() override;
    void ReleaseShiftedEffect() override;

    Task<> ShowIceShaking() override;
    Task<> ShowIceUndo() override;

    void SetActiveState(bool active) override { _root->SetActive(active); }
    // A cover was taken off the tile: it pops into view.
    void AnimateActiveState();

    static void Describe(MemberTable& table);

protected:
    void Dispose() override;
    void SetupSkin(SkinType skin) override;

private:
    void SetSelected(bool selected);
    void ApplyShiftBooster(bool isForce);
    Task<> HideShiftBooster();

    std::vector<TileVariant> _variants;
    Handle<Node> _body; // turned and moved by the variant
    Handle<SpriteRenderer> _icon, _selected, _shadow;
    Handle<ParticleSystem> _trailEffect, _burstEffect;
    Handle<Animator> _animator, _shiftingAnimator;

    IconsConfig* _iconsConfig = nullptr;
    bool _isSelected = false;
};

} // namespace Corvanne::Pimbrel
