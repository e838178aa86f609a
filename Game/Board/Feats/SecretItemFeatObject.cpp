/*
 * Shows the cover of a hidden tile, closed from the start, until its destruction plays the sound
 * for state 0 and the "hide" clip.
 */
#include "Game/Board/Feats/SecretItemFeatObject.hpp"

#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(SecretItemFeatObject);

void SecretItemFeatObject::Initialize(const MergesCell& info, SkinType skin)
{
    FeatObject::Initialize(info, skin);
    // Chosen at each Initialize, because a reused view may last have served under another mode.
    _picture->Sprite = _viewAssets->GetClocheView(_session->CurrentMode());
    PlayAtOnce(*_animator, "closed");
}

Task<> SecretItemFeatObject::ShowDestroyEffect()
{
    PlaySound(0);
    PlayAtOnce(*_animator, "hide");
    // The task lasts until the clip is over, so a caller that awaits it can keep the cover until
    // then.
    return WaitComplete(_animator);
}

void SecretItemFeatObject::Describe(MemberTable& table)
{
    FeatObject::Describe(table);
    table.Member("Picture", &SecretItemFeatObject::_picture).Required();
}

} // namespace Corvanne::Pimbrel
