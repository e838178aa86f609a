#pragma once

#include "Game/Popups/PimbrelErrorPopup.hpp"

namespace Corvanne::Pimbrel {

// Says that play needs a connection. Where that is so, only a connection makes it go.
class PimbrelNoInternetErrorPopup final : public PimbrelErrorPopup {
public:
    static constexpr char NoInternetPopupId[] = "NoInternetPopupId";

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
};

} // namespace Corvanne::Pimbrel
