/*
 * Keeps the one shared table of declared names, made on the first call with this floor's own
 * entries.
 */
#include "Core/Base/Config/DeclaredItems.hpp"

#include "Core/Base/Config/WalletSettings.hpp"

namespace Corvanne::Core {

DeclaredItems& DeclaredItems::Known()
{
    static DeclaredItems known = [] {
        DeclaredItems made;
        made.NonConsumables["NonConsumableType"] = {Of<NonConsumableType>()};
        made.AddSounds<CommonSounds>();
        return made;
    }();
    return known;
}

} // namespace Corvanne::Core
