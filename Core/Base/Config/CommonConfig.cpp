/*
 * Describes the shared settings to the code that loads and saves them, and looks up wallet entries
 * by name. Describe lists each member with its key, some with a label, a range or a remote key,
 * and Members gives out the resulting table. The look-ups all go through one linear search over
 * the lists in the section, and the overloads for enumerations in the class turn their argument
 * into a name and end up here too.
 */
#include "Core/Base/Config/CommonConfig.hpp"

namespace Corvanne::Core {

using Utilities::Decoration;
using Utilities::MemberTable;

namespace {

// Works for any list whose elements have a Name. The comparison is exact, so "coins" does not find
// "Coins", and of two equal names the first in the list wins. The pointer leads into the vector
// itself: don't keep it across a change of the list, which may move or remove the element.
template <class T>
const T* FindByName(const std::vector<T>& list, std::string_view name)
{
    auto found = std::ranges::find(list, name, &T::Name);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

void HintInfo::Describe(MemberTable& table)
{
    table.Member("Tag", &HintInfo::Tag);
    table.Member("Ref", &HintInfo::Ref);
}

void UsercentricsConsentRequestModel::Describe(MemberTable& table)
{
    // The key differs from the member's name: {"request_after_n_days": 3} sets RequestAfterDays to
    // 3. Renaming the member is harmless to data, changing the key is not.
    table.Member("request_after_n_days", &UsercentricsConsentRequestModel::RequestAfterDays);
    table.Member("max_request_attempts", &UsercentricsConsentRequestModel::MaxRequestAttempts);
}

CommonConfig::CommonConfig()
{
    // The list starts with one entry, so a look-up of this name in a newly made section finds
    // default settings instead of null.
    NonConsumables.emplace_back().Name = Utilities::EnumText(NonConsumableType::NoAds);
    // There is a single subscription and not a list of them, so it gets its name here and needs no
    // look-up.
    Subscription.Name = "Subscription";
}

const Utilities::MemberTable& CommonConfig::Members() const { return Utilities::TableOf<CommonConfig>(); }
void CommonConfig::Describe(MemberTable& table)
{
    using C = CommonConfig;
    // The table holds pointers to members, not addresses in one object. It therefore describes the
    // type, and the section to read or write is passed separately, as ConfigHelper does.
    table.Member("BlurDefaultColor", &C::BlurDefaultColor).Below(Decoration::Label("Blur behind popups"));
    table.Member("BlurFactor", &C::BlurFactor);
    table.Member("BlurIterations", &C::BlurIterations);
    table.Member("BlurMode", &C::BlurMode);
    table.Member("BlurDownSamplingRate", &C::BlurDownSamplingRate);
    table.Member("BlurReductionRate", &C::BlurReductionRate);
    table.Member("BlurFilterMode", &C::BlurFilterMode);
    table.Member("BlurIgnoreLayers", &C::BlurIgnoreLayers);
    table.Member("RefillBackground", &C::RefillBackground).Below(Decoration::Label("Refill"));
    table.Member("RefillBackgroundFadeInTime", &C::RefillBackgroundFadeInTime).Range(0, 1);
    table.Member("RefillBackgroundFadeOutTime", &C::RefillBackgroundFadeOutTime).Range(0, 1);
    table.Member("GdprDelay", &C::GdprDelay);
    table.Member("PurchasesRestoreTimeout", &C::PurchasesRestoreTimeout);
    table.Member("PurchaseStoreInitRetryTimeoutSecs", &C::PurchaseStoreInitRetryTimeoutSecs).Range(1, 60);
    table.Member("Currencies", &C::Currencies);
    table.Member("Collections", &C::Collections);
    table.Member("NonConsumables", &C::NonConsumables);
    table.Member("Subscription", &C::Subscription);
    table.Member("Hints", &C::Hints);
    table.Member("AvailableHintTags", &C::AvailableHintTags);
    // The remote key is a constant of the class, so other code can refer to it without repeating
    // the text. The default of 2 seconds lies within the range given here; keep the two in step.
    table.Member("AcceptableLoadingTime", &C::AcceptableLoadingTime)
        .Below(Decoration::Label("Loading"))
        .Range(0, 20)
        .Remote(AcceptableLoadingTimeFeature, true);
    table.Member("DebugLoadingDelay", &C::DebugLoadingDelay).Range(0, 5);
    table.Member("MinimumHintTime", &C::MinimumHintTime).Range(0, 5);
    table.Member("RemoteConfigTimeout", &C::RemoteConfigTimeout).Range(0, 5);
    table.Member("TabPopupCanvasRes", &C::TabPopupCanvasRes).Below(Decoration::Label("Resolutions"));
    table.Member("TabScreenCanvasRes", &C::TabScreenCanvasRes);
    table.Member("PhonePopupCanvasRes", &C::PhonePopupCanvasRes);
    table.Member("PhoneScreenCanvasRes", &C::PhoneScreenCanvasRes);
    table.Member("NewsFeedInteractAlert", &C::NewsFeedInteractAlert)
        .Below(Decoration::Label("News feed"))
        .Remote(NewsFeedInteractAlertFeature);
    table.Member("NewsFeedImpressionDelay", &C::NewsFeedImpressionDelay).Remote(NewsFeedImpressionDelayFeature);
    table.Member("NewsFeedCreativeLoadTimeout", &C::NewsFeedCreativeLoadTimeout)
        .Remote(NewsFeedCreativeLoadTimeoutFeature);
    table.Member("NewsFeedStorageHandlerLimit", &C::NewsFeedStorageHandlerLimit);
    // Only the address of the levels has a remote key. The pack size and the timeout below have
    // none, so they come with the section's own data.
    table.Member("LevelsLink", &C::LevelsLink)
        .Below(Decoration::Label("Remote levels"))
        .Remote(LevelsLinkFeature, true);
    table.Member("LevelsPackSize", &C::LevelsPackSize);
    table.Member("LevelsLoadTimeout", &C::LevelsLoadTimeout);
    table.Member("RulesetID", &C::RulesetID).Below(Decoration::Label("Consent"));
    table.Member("ConsentRequestRepeat", &C::ConsentRequestRepeat).Remote(ConsentRequestRepeatFeature);
    table.Member("ConsentInitializeTimeout", &C::ConsentInitializeTimeout).Remote(ConsentInitializeTimeoutFeature);
    table.Member("FreeMemoryAlertCount", &C::FreeMemoryAlertCount)
        .Below(Decoration::Label("Full storage"))
        .Remote(FreeMemoryAlertCountFeature);
    table.Member("FreeMemoryAlertAlertDelayIOS", &C::FreeMemoryAlertAlertDelayIOS);
    table.Member("RemoteCurrencyRatesUrl", &C::RemoteCurrencyRatesUrl).Remote(RemoteCurrencyRatesUrlFeature);
}

const CurrencySettings* CommonConfig::GetCurrencySettings(std::string_view name) const
{
    return FindByName(Currencies, name);
}
const NonConsumablesSettings* CommonConfig::GetNonConsumableSettings(std::string_view name) const
{
    return FindByName(NonConsumables, name);
}
const CollectionsSettings* CommonConfig::GetCollectionSettings(std::string_view name) const
{
    return FindByName(Collections, name);
}
const CollectionItemSettings* CommonConfig::GetCollectionItemSettings(const CollectionsSettings* collection,
                                                                      std::string_view item) const
{
    // A null collection is accepted, so the result of GetCollectionSettings can be passed on
    // unchecked: an unknown collection gives null here as well. An empty item name also gives
    // null, even if the collection holds an entry whose name was left empty.
    return collection && !item.empty() ? FindByName(collection->Items, item) : nullptr;
}

} // namespace Corvanne::Core
