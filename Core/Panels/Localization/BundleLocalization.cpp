/*
 * Lets scene data fill the bundle's texts under the name "Texts".
 */
#include "Core/Panels/Localization/BundleLocalization.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BundleLocalization);

void BundleLocalization::Describe(MemberTable& table) { table.Member("Texts", &BundleLocalization::Texts); }

} // namespace Corvanne::Core
