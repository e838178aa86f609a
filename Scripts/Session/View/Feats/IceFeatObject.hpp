#pragma once

#include "Scripts/Session/View/Feats/FeatObject.hpp"
#include "Scripts/Session/View/IIceShakingObject.hpp"

namespace Corvanne::Pimbrel {

// Ice in layers: a hit shakes it and takes a layer, the last one bursts.
class IceFeatObject final : public FeatObject, public IIceShakingObject {
public:
    void Initialize(const MergesCell& info, SkinType skin) override;
    // More layers than before mean an undo.
    Task<> UpdateCell(MergesCell info) override;
    // May be cut short at any time by Return or by a second call, which then runs in full.
    Task<> ShowDestroyEffect() override;

    Task<> ShowIceShaking() override;
    Task<> ShowIceUndo() override;

    static void Describe(MemberTable& table);

private:
    Handle<Animator> _animator;
    float _explosionTime = 0.5f; // seconds that the shards take
    int _destroyRun = 0;         // which call of ShowDestroyEffect counts
};

} // namespace Corvanne::Pimbrel
