/*
 * Sorts nodes by a single device check: some move under the tablet or the phone root, others are
 * switched on or off. Each pass sets everything anew, so it can be repeated.
 */
#include "Game/Components/TabletsRootChanger.hpp"

#include "SceneUtilities/DeviceTypeChecker.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TabletsRootChanger);

void TabletsRootChanger::Describe(MemberTable& table)
{
    table.Member("EnabledObjectsOnPhone", &TabletsRootChanger::_enabledObjectsOnPhone);
    table.Member("EnabledObjectsOnTablet", &TabletsRootChanger::_enabledObjectsOnTablet);
    table.Member("ChangingObjects", &TabletsRootChanger::_changingObjects);
    // TryChangeRoot uses one of the two roots without a check, hence both are required.
    table.Member("PhoneRoot", &TabletsRootChanger::_phoneRoot).Required();
    table.Member("TabletRoot", &TabletsRootChanger::_tabletRoot).Required();
}

void TabletsRootChanger::TryChangeRoot()
{
    bool isTablet = Utilities::DeviceTypeChecker::IsTablet();
    for (auto& node : _changingObjects) {
        node->SetParent(isTablet ? _tabletRoot : _phoneRoot, false);
        node->Rect() = RectTransform::Stretch();
    }
    for (auto& node : _enabledObjectsOnTablet)
        node->SetActive(isTablet);
    // Runs last, so a node in both lists ends up off on a tablet and on on a phone.
    for (auto& node : _enabledObjectsOnPhone)
        node->SetActive(!isTablet);
}

} // namespace Corvanne::Pimbrel
