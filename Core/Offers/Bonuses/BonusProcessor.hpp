#pragma once

#include "CampaignSdk/LocalServer/KnownFeature.hpp"
#include "Core/Money/Campaigns/IBonusProcessor.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Utilities/MemberTable.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// One thing in a gift or a chest, as the remote configuration writes it.
struct ItemModel {
    std::string Bonus; // its name in the wallet
    int Count = 0;
    static void Describe(Utilities::MemberTable& table);
};

// Looks at the gifts of a list as its makers wrote them. The function answers what is wrong with one; null for nothing.
template <class Model, class FindProblem>
void CheckGifts(const Utilities::Json& list, const std::vector<Model>& gifts, Utilities::JsonReader& reader,
                FindProblem findProblem)
{
    for (std::size_t i = 0; i < gifts.size(); ++i)
        reader.Attempt("[" + std::to_string(i) + "]", [&] {
            if (auto problem = gifts[i].Items.empty() ? "it gives nothing" : findProblem(gifts[i]))
                Orbisk::KnownFeature::FailMissing<Model>(list[i], reader, problem);
            if constexpr (requires { gifts[i].Grade; }) // the last one takes the place of those that are missing
                if (reader.rules.refuseUnknownKeys && gifts[i].Grade != static_cast<int>(i))
                    reader.Fail("its grade should be " + std::to_string(i));
        });
}

// A gift or chest whose content stands in the remote configuration and not in its campaign. The campaign only says how
// it is taken: for nothing and, if it likes, twice as much for a video.
class BonusProcessor : public Object, public IBonusProcessor, public IPurchaseHandler {
public:
    explicit BonusProcessor(std::string screenId) : _screenId(std::move(screenId)) {}

    bool IsValidProducts(const Orbisk::ProductList& products) override;
    void ApplyPurchase(const PurchaseInfo& purchase) final;

    // Gives the first free product the items, and the first one for a video so many times as much.
    static void PayItems(Orbisk::ProductList& products, const std::vector<ItemModel>& items, int timesForVideo = 2);

protected:
    // The player has taken it. What changes here is saved together with what they got: a gift is never paid twice.
    virtual void OnClaimed() = 0;

private:
    const std::string _screenId;
};

} // namespace Corvanne::Core
