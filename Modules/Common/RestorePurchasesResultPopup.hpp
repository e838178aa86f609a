#pragma once

#include "Core/Money/Purchases/RestorePurchasesResult.hpp"
#include "Modules/Common/CommonInfoPopup.hpp"

namespace Corvanne::Pimbrel {

// Tells the player whether the store had anything to bring back.
class RestorePurchasesResultPopup final : public CommonInfoPopup {
public:
    static void Describe(MemberTable& table);

    // From the next show on. A failure changes nothing: it says nothing about purchases.
    void Configure(Core::RestorePurchasesResult result);

private:
    std::string _successKey = "restored.successfully", _nothingKey = "nothing.to.restore";
};

} // namespace Corvanne::Pimbrel
