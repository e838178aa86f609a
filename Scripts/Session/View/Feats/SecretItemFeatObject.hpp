#pragma once

#include "Scripts/Session/View/Feats/FeatObject.hpp"

namespace Corvanne::Engine {
class SpriteRenderer;
} // namespace Corvanne::Engine

namespace Corvanne::Pimbrel {

class ViewAssetsContainer;
struct IBoardSession;

// The cover over a hidden tile. It looks as the mode wants it, and is lifted off when the tile may be seen.
class SecretItemFeatObject final : public FeatObject {
public:
    void Construct(BoardSettings& boardSettings, MergesConfig& mergesConfig, ViewAssetsContainer& viewAssets,
                   IBoardSession& session);
    void Initialize(const MergesCell& info, SkinType skin) override;
    Task<> ShowDestroyEffect() override;

    static void Describe(MemberTable& table);

private:
    Handle<SpriteRenderer> _picture;
    ViewAssetsContainer* _viewAssets = nullptr;
    IBoardSession* _session = nullptr;
};

} // namespace Corvanne::Pimbrel
