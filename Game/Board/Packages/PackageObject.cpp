/*
 * Plays a package's clips by trigger and sets how it is drawn. Initialize must come first, because
 * each clip is waited for with the token that it stores.
 */
#include "Game/Board/Packages/PackageObject.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PackageObject);

void PackageObject::Describe(MemberTable& table)
{
    table.Member("SortingGroup", &PackageObject::_sortingGroup).Required();
    table.Member("Animator", &PackageObject::_animator).Required();
    table.Member("Shadow", &PackageObject::_shadow).Required();
    table.Member("PackagedPoint", &PackageObject::_packagedPoint).Required();
}

void PackageObject::Initialize(bool isCurrent, std::stop_token cancellationToken)
{
    // Stored before ShowClosed starts, which already waits with it.
    _cancellationToken = std::move(cancellationToken);
    _sortingGroup->SetEnabled(!isCurrent);
    if (!isCurrent)
        Detach(ShowClosed());
}

Task<> PackageObject::ShowClosing()
{
    // A Place trigger still pending could otherwise set off another bounce while the package
    // closes.
    _animator->ResetTrigger("Place"); // the last box may have landed just now
    return PlayAnim("Close", "close_anim");
}

Task<> PackageObject::PlayAnim(std::string trigger, std::string clip)
{
    _animator->SetTrigger(trigger);
    // The wait is as long as the named clip and doesn't watch the animator, so trigger and clip
    // must belong together. A cancelled wait ends the task early without telling the caller.
    co_await TryDelay(_animator->ClipLength(clip), _cancellationToken);
}

void PackageObject::ChangeShadow() { _shadow->SortingOrder = -3; }

void PackageObject::Group(int order)
{
    _sortingGroup->SetEnabled(true);
    _sortingGroup->SortingOrder = order;
}

} // namespace Corvanne::Pimbrel
