#pragma once

#include "CampaignSdk/LocalServer/EditedFile.hpp"
#include "Core/Money/Purchases/IStore.hpp"
#include "Engine/Container/Need.hpp"

#include <map>
#include <set>

namespace Corvanne::Core {

class NetworkService;
class StoreCard;
template <class TPanel>
class IPanel;

// A store in which nothing is paid, for everybody who tries the game on this machine. It sells what Store.json names,
// the game's and over it the one in the data folder:
//
//     { "premium": { "kind": "Subscription", "price": 4.99, "currency": "EUR", "period": "P1M" } }
//
// Like a real store it remembers what was bought, even when the profile is deleted.
class LocalStore final : public Object, public IStore, public IDisposable {
public:
    // How long a purchase waits for its approval, in seconds.
    static constexpr double ApprovalTime = 30;

    LocalStore();

    bool IsReachable() override;
    Task<> Connect() override;
    Task<std::vector<StoreProduct>> DescribeProducts(std::vector<std::string> productIds) override;
    bool IsRefused(const std::string& productId) const override;
    Task<StorePurchase> Buy(std::string productId, OfferedProduct offered) override;
    void Finish(const StoreTransaction& transaction) override;
    Task<std::vector<StoreTransaction>> Owned() override;
    const Subject<const StoreTransaction&>& OnApproved() const override { return _approved; }
    void Forget() override;
    void Dispose() override { _disposers.Dispose(); }

private:
    // What the account holds: a purchase that waits is approved at its time, whether the game runs or not.
    struct Entry : StoreTransaction {
        Utilities::DateTime ApprovedAt;
        bool IsApproved() const;
        static void Describe(Utilities::MemberTable& table);
    };
    // What one of the two files sells.
    struct PriceList {
        Orbisk::EditedFile file;
        std::map<std::string, StoreProduct> products{}; // by their ids
        std::set<std::string> refused{};

        void Refresh();
    };
    std::optional<StoreProduct> FindProduct(const std::string& id);
    void ReadAccount();
    void ReplaceAccount(const std::string& problem);
    bool Owns(const std::string& productId) const;
    Entry MakeEntry(const StoreProduct& product) const;
    Task<> Approve(Entry entry);
    void Keep(std::vector<Entry> account);

    PriceList _packaged, _own;
    std::vector<Entry> _account;
    Subject<const StoreTransaction&> _approved;
    Disposables _disposers;
    Need<IPanel<StoreCard>> _card{this};
    Need<NetworkService> _network{this};
};

} // namespace Corvanne::Core
