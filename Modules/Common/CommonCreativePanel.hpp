#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"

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
