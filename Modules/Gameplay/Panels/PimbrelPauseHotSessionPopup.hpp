#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne::Pimbrel {

// Can greet a player who left in the middle of a level. The pause that opens by itself is the usual one.
class PimbrelPauseHotSessionPopup final : public Core::Popup {
public:
    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Pimbrel
