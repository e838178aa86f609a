/*
 * Reads a product's payouts out of its free settings and writes the product as JSON. The
 * constructor keeps payouts that it is given and otherwise has PayoutsOf look for them in the
 * context. ToJson writes what all products share and then lets AddMembers add what belongs to the
 * kind.
 */
#include "CampaignSdk/Types/ProductDef.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "CampaignSdk/Utils/JsonFacade.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Orbisk {

using namespace Utilities;

ProductDef::Payouts ProductDef::PayoutsOf(const BoxedMap& context)
{
    Payouts payouts;
    auto found = context.find("items"_setting);
    auto items = found == context.end() ? nullptr : found->second.As<std::shared_ptr<const BoxedList>>();
    // A context without the list, or with something else in its place, gives no payouts and is no
    // error.
    if (!items)
        return payouts;
    for (auto& item : **items) {
        auto entry = item.As<std::shared_ptr<const BoxedMap>>();
        // For an entry that isn't a map this iterator belongs to no container and must not be
        // compared, so the next line tests entry first.
        auto bonus = entry ? (*entry)->find("bonus"_setting) : BoxedMap::const_iterator();
        auto name = entry && bonus != (*entry)->end() ? bonus->second.As<std::string>() : nullptr;
        // An entry without a bonus in text form is passed over. One with bonus "gold" and count 5
        // gives a payout of 5 gold, with the whole entry beside it.
        if (name)
            payouts.push_back(
                {*name, static_cast<float>(DictionaryExtensions::GetDouble(**entry, "count"_setting)), **entry});
    }
    return payouts;
}

void ProductCreative::Describe(MemberTable& table)
{
    table.Member("Title", &ProductCreative::Title);
    table.Member("Text", &ProductCreative::Text);
    table.Member("Resource", &ProductCreative::Resource);
    table.Member("ActionButton", &ProductCreative::ActionButton);
    table.Member("CloseButton", &ProductCreative::CloseButton);
    table.Member("Attributes", &ProductCreative::Attributes);
}

// Payout reads the member Context, as the parameter has been moved from by then; so Context must
// be declared before Payout in the class. An empty list of payouts is kept as it is, and only a
// missing one leads to PayoutsOf.
ProductDef::ProductDef(std::string id, std::shared_ptr<const ProductCreative> creative, BoxedMap context,
                       std::optional<Payouts> payouts)
    : Id(std::move(id)),
      Creative(std::move(creative)),
      Context(std::move(context)),
      Payout(payouts ? std::move(*payouts) : PayoutsOf(Context))
{
}

ProductDef::~ProductDef() = default;

std::string ProductDef::ToJson(bool indented) const
{
    // Payout is written even when it is empty, while Creative and Context are left out if there is
    // nothing in them.
    Json json{{"Id", Id}, {"Payout", Json::array()}};
    for (auto& payout : Payout)
        json["Payout"].push_back({{"Type", payout.Type}, {"Quantity", payout.Quantity}});
    if (Creative)
        json["Creative"] = JsonFacade::ToJson(*Creative);
    if (!Context.empty())
        json["Context"] = JsonFacade::ToJson(BoxedValue(Context));
    AddMembers(json);
    return JsonText(json, indented);
}

void CrossPromoProduct::AddMembers(Json& json) const
{
    // Written even when empty, so a reader finds these three in the JSON of every such product.
    json["BundleId"] = BundleId;
    json["Url"] = Url;
    json["Schemas"] = Schemas;
}

} // namespace Corvanne::Orbisk
