#pragma once

#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

// The first row in the list of a pass. Its button stands for the panel's own premium button: a tap goes on to that one,
// and it can be used as long as that one can.
class BattlePassScrollInfoItem final : public RecycledListItem {
public:
    void Setup(Button& fakeButton);

    void Update() override;
    void PrepareToReuse() override;
    void Destroyed() override { PrepareToReuse(); }
    static void Describe(MemberTable& table);

private:
    Handle<Button> _purchaseButton, _fakePurchaseButton;
    Subscription _click;
};

} // namespace Corvanne::Core
