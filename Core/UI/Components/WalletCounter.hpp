#pragma once

#include "Core/App/Wallet/Wallet.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Writes into a label how much the player has of something, such as "coins".
class WalletCounter final : public Component {
public:
    std::string Currency;
    Handle<Label> Label;

    void Construct() override;
    static void Describe(MemberTable& table);

private:
    Need<Wallet> _wallet{this};
};

} // namespace Corvanne::Core
