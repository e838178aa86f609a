/*
 * Turns the campaign's description of a product into what a store row needs. GetAsset picks the
 * row template, by the product's tag first and then by its number of places, while
 * GetProductBonuses reads the same "items" through ReadBonus into icons, texts and sizes. What
 * they can't serve goes to the log, and the caller gets null or a shorter list. Screen holds a
 * check for the store panel that tells of tags and sizes unknown here.
 */
#include "Core/Offers/Store/StoreFactory.hpp"

#include "CampaignSdk/LocalServer/KnownScreen.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Utilities/StringExtensions.hpp"

#include <fmt/format.h>
#include <set>

namespace Corvanne::Core {

using Utilities::BoxedMap, Utilities::DictionaryExtensions;

namespace {

// More than that a row can't show. A big one takes the room of four.
constexpr int roomOfRow = 12, roomOfBigItem = 4;

bool IsSubscription(const Orbisk::ProductDef& product)
{
    return dynamic_cast<const Orbisk::SubscriptionProduct*>(&product) != nullptr;
}

bool IsSupported(const Orbisk::ProductDef& product)
{
    return ProductDefExtensions::Purchasable(product) || dynamic_cast<const Orbisk::RewardProduct*>(&product) ||
           dynamic_cast<const Orbisk::BonusProduct*>(&product);
}

std::vector<std::shared_ptr<const BoxedMap>> ItemsOf(const Orbisk::ProductDef& product)
{
    std::vector<std::shared_ptr<const BoxedMap>> items;
    std::shared_ptr<const Utilities::BoxedList> list;
    // A product without the attribute gives an empty list, and entries that are not maps are left
    // out.
    if (ProductDefExtensions::TryGetAttribute(product, "items"_setting, list) && list)
        for (auto& entry : *list)
            if (auto item = entry.As<std::shared_ptr<const BoxedMap>>())
                items.push_back(*item);
    return items;
}

ItemSize SizeOf(const BoxedMap& item)
{
    auto size = DictionaryExtensions::GetString(item, "size"_setting);
    // Three letters that contain "big" can only be that word, in upper or lower case. So "1" and
    // "BIG" are big, while "bigger" and a missing size are small.
    bool isBig = size == "1" || (size.size() == 3 && Utilities::StringExtensions::Contains(
                                                         size, "big", Utilities::StringComparison::OrdinalIgnoreCase));
    return isBig ? ItemSize::Big : ItemSize::Small;
}

std::set<std::string> TagsOfRows()
{
    std::set<std::string> tags;
    for (auto& file : Assets::List("Templates/Store", ".json"))
        for (auto& component : Assets::Json(file).value("Components", Utilities::Json::object()))
            if (component.contains("Tag"))
                tags.insert(component["Tag"]);
    return tags;
}

// The store is shown all the same, with the rows and sizes that it has.
const Orbisk::KnownScreen Screen(PanelIds::Store, [](auto&, auto& products, auto& tell) {
    auto tags = TagsOfRows();
    for (auto& product : products) {
        auto tag = DictionaryExtensions::GetString(product->Context, "tag"_setting);
        if (!tag.empty() && !tags.contains(tag))
            tell(fmt::format("no row of the store has the tag \"{}\" of {}", tag, product->Id));
        // SizeOf takes whatever it doesn't know for Small, so a small result is told of unless the
        // text is missing, "0" or "Small".
        for (auto& item : ItemsOf(*product))
            if (auto size = DictionaryExtensions::GetString(*item, "size"_setting);
                SizeOf(*item) == ItemSize::Small && !size.empty() && size != "0" && size != "Small")
                tell(fmt::format("the size \"{}\" in {} is neither Big nor Small", size, product->Id));
    }
});

} // namespace

const RowTemplate* StoreFactory::GetAsset(const Orbisk::ProductDef& product) const
{
    if (!IsSupported(product)) {
        Log::Error("[Store]: " + TypeName(typeid(product)) + " not supported with Store");
        return nullptr;
    }
    auto choose = [&](auto isRight) {
        auto found = std::ranges::find_if(
            _storeItems, [&](auto& rowTemplate) { return isRight(rowTemplate.template Example<StoreItem>()); });
        // The pointer leads into the vector given to the constructor, so it is good only while
        // that vector stays as it is. Where several rows fit, the first wins.
        return found == _storeItems.end() ? nullptr : &*found;
    };
    // A tag that no row has is not the end: the choice goes on by the number of places. Rows
    // marked TagOnly can be had only here.
    if (auto tag = DictionaryExtensions::GetString(product.Context, "tag"_setting); !tag.empty())
        if (auto tagged = choose([&](const StoreItem& row) { return row.Tag() == tag; }))
            return tagged;
    auto isNamed = [](auto& item) {
        auto bonus = item->find("bonus"_setting);
        return bonus != item->end() && bonus->second.template As<std::string>();
    };
    // Only items with a text under "bonus" count: of three items with one unnamed, two places are
    // asked for. A subscription needs one, for the single icon that GetProductBonuses gives it. A
    // name that ReadBonus doesn't know counts here too, and StoreItem hides the place left over.
    auto places = IsSubscription(product) ? 1 : static_cast<int>(std::ranges::count_if(ItemsOf(product), isNamed));
    auto fitting = choose([&](const StoreItem& row) { return row.Offers() == places && !row.TagOnly(); });
    if (!fitting)
        Log::Error("[Store]: Not found StoreItem for " + product.Id);
    return fitting;
}

std::vector<StoreBonusData> StoreFactory::GetProductBonuses(const Orbisk::ProductDef& product) const
{
    std::vector<StoreBonusData> bonuses;
    if (IsSubscription(product))
        return {{.Icon = _commonConfig.Subscription.DefaultIcon}};
    // Two big bonuses and four small ones take 2 * 4 + 4 = 12, which just fits. One more small one
    // makes 13 and a line in the log, but the whole list is still returned.
    int room = 0;
    for (auto& item : ItemsOf(product))
        if (auto bonus = ReadBonus(*item)) {
            room += bonus->Size == ItemSize::Big ? roomOfBigItem : 1;
            bonuses.push_back(std::move(*bonus));
        }
    if (bonuses.empty())
        Log::Error("[Store]: Bonuses is null or empty " + product.Id);
    if (room > roomOfRow)
        Log::Error("[Store]: Amount of bonuses is more than layout can show");
    return bonuses;
}

std::optional<StoreBonusData> StoreFactory::ReadBonus(const BoxedMap& item) const
{
    auto name = DictionaryExtensions::GetString(item, "bonus"_setting);
    auto count = DictionaryExtensions::GetInt(item, "count"_setting);
    // Put off until it is needed, since counts and timers show no title.
    auto title = [&] { return _localizer.TranslateOrKeep(DictionaryExtensions::GetString(item, "title"_text)); };
    if (auto currency = _commonConfig.GetCurrencySettings(name)) {
        // An icon that is missing or unknown to the currency falls back to its default.
        auto icon = currency->OtherIcons.find(DictionaryExtensions::GetString(item, "icon"_setting));
        // The same count of 90 reads as a time of 90 seconds for a Timer and as "90" for a
        // currency that is counted. What is owned for ever shows its title, and the count plays no
        // part.
        auto text = currency->ValueType == CurrencyValueType::NonConsumable ? title()
                    : currency->ValueType == CurrencyValueType::Timer
                        ? std::string(Utilities::StringExtensions::Trimmed(_localizer.Translate(
                              Utilities::TimeSpan::FromSeconds(count), TimeFormatType::LongWithoutZeros)))
                        : std::to_string(count);
        return StoreBonusData{name, currency->ValueType,
                              icon == currency->OtherIcons.end() ? currency->DefaultIcon : icon->second,
                              std::move(text), SizeOf(item)};
    }
    if (auto owned = _commonConfig.GetNonConsumableSettings(name))
        return StoreBonusData{name, CurrencyValueType::NonConsumable, owned->DefaultIcon, title(), SizeOf(item)};
    Log::Error("[Store]: Not found bonus settings for " + name);
    // The caller leaves this bonus out and goes on with the others.
    return std::nullopt;
}

} // namespace Corvanne::Core
