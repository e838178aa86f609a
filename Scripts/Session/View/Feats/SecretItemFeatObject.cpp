/*
 * Shows a closed cover with the picture of the current mode, and plays a sound and a clip when it
 * is taken away.
 */
#include "Scripts/Session/View/Feats/SecretItemFeatObject.hpp"

#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Scripts/Configs/MergesConfig.hpp"
#include "Scripts/Session/IBoardSession.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/ViewAssets/ViewAssetsContainer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(SecretItemFeatObject);

void SecretItemFeatObject::Initialize(const MergesCell& info, SkinType skin)
{
    FeatObject::Initialize(info, skin);
    _picture->Sprite = _viewAssets->GetClocheView(_session->CurrentMode());
    // Views are used again, so this one may still stand at the end of its "hide" clip.
    PlayAtOnce(*_animator, "closed");
}

Task<> SecretItemFeatObject::ShowDestroyEffect()
{
    PlaySound(0);
    PlayAtOnce(*_animator, "hide");
    // The task ends with the clip, so a caller that awaits it can keep the view until then.
    return WaitComplete(_animator);
}

void SecretItemFeatObject::Describe(MemberTable& table)
{
    FeatObject::Describe(table);
    table.Member("Picture", &SecretItemFeatObject::_picture).Required();
}

} // namespace Corvanne::Pimbrel
