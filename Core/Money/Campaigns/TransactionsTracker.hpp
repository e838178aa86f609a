#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

struct IItemGroupClassifier;
class QuellonInitializer;
class Wallet;
struct WalletChange;

// Tells the campaign SDK what the player gains and spends.
class TransactionsTracker final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Track(const WalletChange& change) const;

    Ready<Wallet> _wallet{this};
    Need<IItemGroupClassifier*> _classifier{this};
    After<QuellonInitializer> _after{this};
};

} // namespace Corvanne::Core
