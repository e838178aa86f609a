#pragma once

#include "Core/Money/Purchases/IStore.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// The window of the local store: it says that nothing is paid, and lets one choose how the purchase ends.
class StoreCard final : public PopupWithArguments<StoreProduct, StoreAnswer> {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;
    StoreAnswer GetDefaultResult() override { return StoreAnswer::Cancelled; }

private:
    Handle<Label> _product, _price;
    Handle<Button> _buyButton, _laterButton, _failButton, _cancelButton;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
