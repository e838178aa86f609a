#pragma once

#include "Game/Board/Feats/FeatObject.hpp"

namespace Corvanne {
class SpriteRenderer;
} // namespace Corvanne

namespace Corvanne::Pimbrel {

class ViewAssetsContainer;
struct IBoardSession;

// The cover over a hidden tile. It looks as the mode wants it, and is lifted off when the tile may be seen.
class SecretItemFeatObject final : public FeatObject {
public:
    void Initialize(const MergesCell& info, SkinType skin) override;
    Task<> ShowDestroyEffect() override;

    static void Describe(MemberTable& table);

private:
    Handle<SpriteRenderer> _picture;
    Need<ViewAssetsContainer> _viewAssets{this};
    Need<IBoardSession> _session{this};
};

} // namespace Corvanne::Pimbrel
