#pragma once

#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"

namespace Corvanne::Pimbrel {

// A plain offer of one product: take it, or close.
class CommonCreativePanel : public Core::CreativePanel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    Button& OkButton() const { return *_okButton; }

private:
    Handle<Button> _okButton, _closeButton;
};

} // namespace Corvanne::Pimbrel
