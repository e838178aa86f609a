/*
 * Builds the one shared registry on the first call of Known, with the entries for
 * NonConsumableType and CommonSounds; later calls return the same object.
 */
#include "Core/App/Config/DeclaredItems.hpp"

#include "Core/App/Wallet/WalletSettings.hpp"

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
