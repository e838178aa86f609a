#pragma once

#include "Core/Monetization/Wallet/Wallet.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Writes into a label how much the player has of something, such as "coins".
class WalletCounter final : public Engine::Component {
public:
    std::string Currency;
    Engine::Handle<Engine::Label> Label;

    void Construct(Wallet& wallet);
    static void Describe(Engine::MemberTable& table);
};

} // namespace Corvanne::Core
