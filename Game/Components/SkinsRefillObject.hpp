#pragma once

#include "Core/Money/Wallet/RefillObject.hpp"

namespace Corvanne::Pimbrel {

class IconsConfig;
class SkinsCollectionsService;

// The icon of a rewarded skin: it shows the sweet itself.
class SkinsRefillObject final : public Core::RefillObject {
public:
    void Started() override;
    static void Describe(MemberTable& table) { RefillObject::Describe(table); }

private:
    Need<SkinsCollectionsService> _skins{this};
    Need<IconsConfig> _icons{this};
};

} // namespace Corvanne::Pimbrel
