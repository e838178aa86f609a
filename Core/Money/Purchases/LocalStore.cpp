/*
 * Plays a store without payment: prices come from two JSON files, the outcome of a purchase from a
 * card the player answers, and the purchases live in an account file. Connect loads that account
 * and takes up the approvals that were still waiting. Buy, Finish and Forget change it through
 * Keep, which writes the file before it changes the memory, so the two don't part when writing
 * fails. A pending purchase is one whose approval time lies ahead; Approve waits for it and then
 * tells the subscribers.
 */
#include "Core/Money/Purchases/LocalStore.hpp"

#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Purchases/StoreCard.hpp"
#include "Core/Money/Purchases/SubscriptionModel.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/SentLog.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Utilities/BrokenFile.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using namespace Utilities;

namespace {

// An entry of Store.json as it is written there; ReadProduct checks it and turns it into a
// StoreProduct.
struct ProductEntry {
    StoreProductType Kind = StoreProductType::Consumable;
    double Price = 0;
    std::string Currency;
    std::string Period;

    static void Describe(MemberTable& table)
    {
        table.Member("kind", &ProductEntry::Kind);
        table.Member("price", &ProductEntry::Price);
        table.Member("currency", &ProductEntry::Currency);
        table.Member("period", &ProductEntry::Period);
    }
};

// Whatever would stand on a button has to make sense.
StoreProduct ReadProduct(const Json& json, JsonReader& reader)
{
    ProductEntry entry;
    reader.Read(json, entry);
    // Steps into the member first, so that the error names the place in the file as well as what
    // was expected there.
    auto check = [&](bool isRight, const char* member, const char* expected) {
        JsonReader::Step step(reader, member);
        if (!isRight)
            reader.FailExpected(expected, json.value(member, Json()));
    };
    auto isCapital = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
    // A price that Decimal can't hold becomes 0, which the next check refuses.
    StoreProduct product{
        .Type = entry.Kind, .Price = Decimal::FromDouble(entry.Price).value_or(0), .Currency = entry.Currency};
    // Rounded as a button would show it: 0.004 comes to 0.00 and is refused, 0.01 passes.
    check(product.Price.Round(2) > 0, "price", "more than nothing");
    check(entry.Currency.size() == 3 && std::ranges::all_of(entry.Currency, isCapital), "currency",
          "three letters, such as EUR");
    // A period is checked wherever one is written, but only a subscription must have one. The text
    // goes through the same SubscriptionModel that reads it later, and a period equal to the empty
    // model is refused.
    if (entry.Kind == StoreProductType::Subscription || !entry.Period.empty()) {
        product.Details = JsonText({{"subscriptionPeriod", entry.Period}});
        check(SubscriptionModel::GetSubscriptionPeriod(product.Details) != SubscriptionPeriodModel(), "period",
              "a time, such as P1M");
    }
    return product;
}

std::filesystem::path AccountPath() { return Application::DataFolder() / "StoreAccount.json"; }

// Months go first and days after, since months differ in length. One year and two months add 14
// months; two weeks and three days add 17 days.
DateTime EndOf(const SubscriptionPeriodModel& period, DateTime start)
{
    return start.AddMonths(12 * period.Years + period.Months).AddDays(7 * period.Weeks + period.Days);
}

} // namespace

// Only names the two files. The products are filled in when FindProduct refreshes the lists.
LocalStore::LocalStore()
    : _packaged{Orbisk::EditedFile(Assets::PathOf("StreamingAssets") / "Store.json")},
      _own{Orbisk::EditedFile(Application::DataFolder() / "Store.json")}
{
}

// Takes over the transaction's members, so an entry in the file is a transaction with its approval
// time added.
void LocalStore::Entry::Describe(MemberTable& table)
{
    StoreTransaction::Describe(table);
    table.Member("ApprovedAt", &Entry::ApprovedAt);
}

// Nothing has to run at the moment of approval: an entry whose time passed while the game was
// closed counts as approved at the next start.
bool LocalStore::Entry::IsApproved() const { return ApprovedAt <= Time::UtcNow(); }

// It is on this machine, so it needs no network; but whoever switches the network off wants to see what happens then.
bool LocalStore::IsReachable() { return !_network->ForceDisabled; }

Task<> LocalStore::Connect()
{
    ReadAccount();
    // No wait may be longer than a fresh one. If the clock was an hour ahead at the purchase, the
    // entry would wait an hour too long; this cuts it to 30 seconds.
    auto latest = DateTime(Time::UtcNow()) + TimeSpan::FromSeconds(ApprovalTime);
    for (auto& entry : _account) {
        entry.ApprovedAt = std::min(entry.ApprovedAt, latest); // the clock may have been ahead
        if (!entry.IsApproved())
            Detach(Approve(entry));
    }
    return FinishedTask();
}

// Fills the account entry by entry, so that one unreadable entry costs only itself. If the text as
// a whole can't be read, the account stays empty. Either way the last problem makes ReplaceAccount
// write a new file.
void LocalStore::ReadAccount()
{
    auto path = AccountPath();
    std::string problem;
    _account.clear();
    try {
        std::vector<Json> entries;
        JsonReader(path.string()).Read(ParseJson(SafeFile::Read(path).value_or("[]"), path.string()), entries);
        for (auto& described : entries)
            try {
                Entry entry;
                JsonReader(path.string()).Read(described, entry);
                _account.push_back(std::move(entry));
            } catch (const JsonError& error) {
                problem = error.what(); // what else was bought stays
            }
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (!problem.empty())
        ReplaceAccount(problem);
}

// The broken file must be moved away before Keep writes to the same path. If either step fails,
// the entries already read stay in memory and the store goes on with them.
void LocalStore::ReplaceAccount(const std::string& problem)
{
    Log::Error("The store's account is set aside, and goes on with what could be read of it. " + problem);
    try {
        BrokenFile::SetAside(AccountPath());
        Keep(_account);
    } catch (const std::exception&) {
        Log::Exception(std::current_exception(), "The store sells, and remembers nothing");
    }
}

Task<std::vector<StoreProduct>> LocalStore::DescribeProducts(std::vector<std::string> productIds)
{
    std::vector<StoreProduct> products;
    for (auto& id : productIds)
        if (auto product = FindProduct(id))
            products.push_back(std::move(*product));
    return FinishedTask(std::move(products));
}

void LocalStore::PriceList::Refresh()
{
    // Without a change in the file, the products and refusals of the last reading stand.
    if (!file.Refresh())
        return;
    products.clear();
    refused.clear();
    for (auto& [id, described] : file.Content().items())
        try {
            // Unknown keys are refused, so a misspelt member is reported and not passed over.
            JsonReader reader(file.Name(), {.refuseUnknownKeys = true});
            JsonReader::Step step(reader, id);
            // The right side runs first, so a product that fails its checks leaves no empty entry
            // in the map.
            products[id] = ReadProduct(described, reader);
            products[id].Id = id;
        } catch (const JsonError& problem) {
            refused.insert(id);
            Log::Error(problem.what()); // the others can still be had
        }
}

// Tells what the last refresh found, so the answer means something only after DescribeProducts or
// Buy has looked for products.
bool LocalStore::IsRefused(const std::string& productId) const
{
    return _own.refused.contains(productId) || _packaged.refused.contains(productId);
}

std::optional<StoreProduct> LocalStore::FindProduct(const std::string& id)
{
    // The list from the data folder comes first and wins over the packaged one.
    for (auto list : {&_own, &_packaged}) {
        list->Refresh();
        if (auto found = list->products.find(Orbisk::OfferRound::Without(id)); found != list->products.end()) {
            auto product = found->second;
            // The lists are searched with what Without makes of the id, but the caller gets the id
            // it asked for, which then stands in the transaction too.
            product.Id = id;
            return product;
        }
    }
    return {};
}

// Refusals are returned with a reason, and their answer is Failed by default. Only a purchase that
// is bought or pending reaches the account.
Task<StorePurchase> LocalStore::Buy(std::string productId, OfferedProduct offered)
{
    auto product = FindProduct(productId);
    if (!product)
        co_return {.Reason = "The store doesn't know the product"};
    if (Owns(productId))
        co_return {.Reason = "The player owns it already"};
    // Touches are held off only while the card loads; it needs them itself once it shows.
    auto block = InputUtility::DisableEventSystem();
    auto card = co_await _card->LoadPanel();
    block.Dispose();
    auto answer = co_await card->ShowAndWaitForResult(*product);
    if (answer == StoreAnswer::Cancelled || answer == StoreAnswer::Failed)
        co_return {answer, {}, "The player chose this outcome"};
    auto entry = MakeEntry(*product);
    entry.Offered = std::move(offered);
    if (answer == StoreAnswer::Pending)
        entry.ApprovedAt += TimeSpan::FromSeconds(ApprovalTime);
    // Works on a copy: if Keep throws, the account is as before, and neither the log nor Approve
    // hears of the purchase.
    auto account = _account;
    account.push_back(entry);
    Keep(std::move(account));
    bool isPending = answer == StoreAnswer::Pending;
    SentLog::Write("Store", {{"sold", productId}, {"transaction", entry.Id}, {"pending", isPending}});
    if (isPending)
        Detach(Approve(entry));
    co_return {answer, entry};
}

// A pending purchase counts as owned, so it can't be bought twice while it waits. Consumables
// never count, and a subscription stops counting once it expires.
bool LocalStore::Owns(const std::string& productId) const
{
    return std::ranges::any_of(_account, [&](const Entry& entry) {
        return entry.ProductId == productId && entry.Type != StoreProductType::Consumable &&
               (!entry.ExpiresAt || *entry.ExpiresAt > Time::UtcNow());
    });
}

LocalStore::Entry LocalStore::MakeEntry(const StoreProduct& product) const
{
    Entry entry;
    // The time is taken once, so the id, the approval and the expiry agree. Finish and Approve
    // find the entry by this id.
    DateTime now = Time::UtcNow();
    entry.Id = fmt::format("{}-{}", product.Id, now.Ticks());
    entry.ProductId = product.Id;
    entry.Type = product.Type;
    entry.ApprovedAt = now;
    if (product.Type == StoreProductType::Subscription) {
        entry.Period = SubscriptionModel::GetPeriodText(product.Details);
        entry.ExpiresAt = EndOf(SubscriptionModel::GetSubscriptionPeriod(product.Details), now);
    }
    return entry;
}

// The clock may be put back meanwhile.
Task<> LocalStore::Approve(Entry entry)
{
    // If the clock goes back an hour, the entry's own time is an hour further off. The unscaled
    // time ends the wait after 30 seconds all the same.
    auto latest = Time::UnscaledNow() + ApprovalTime;
    // Once the store is disposed of, the wait ends without an approval; Connect takes it up at the
    // next start.
    if (!co_await TryWaitUntil([=] { return entry.IsApproved() || Time::UnscaledNow() >= latest; }, _disposers.Token()))
        co_return;
    // The account may have been replaced during the wait, so the entry is looked up again by its
    // id. Its time is drawn back to now, or Owned would still call it pending after the clock was
    // put back.
    if (auto kept = std::ranges::find(_account, entry.Id, &Entry::Id); kept != _account.end())
        kept->ApprovedAt = std::min(kept->ApprovedAt, DateTime(Time::UtcNow()));
    _approved.Publish(entry);
}

void LocalStore::Finish(const StoreTransaction& transaction)
{
    // An unknown id changes nothing. What isn't consumable stays in the account, since Owned has
    // to go on listing it.
    auto account = _account;
    auto found = std::ranges::find(account, transaction.Id, &Entry::Id);
    if (found == account.end())
        return;
    if (found->Type == StoreProductType::Consumable)
        account.erase(found); // it may be bought again
    else
        found->IsFinished = true;
    Keep(std::move(account));
}

Task<std::vector<StoreTransaction>> LocalStore::Owned()
{
    std::vector<StoreTransaction> owned;
    for (auto& entry : _account) {
        owned.push_back(entry);
        // The copy loses the approval time, so what callers need of it is put into IsPending here.
        // A finished entry is never pending.
        owned.back().IsPending = !entry.IsFinished && !entry.IsApproved();
    }
    return FinishedTask(std::move(owned));
}

void LocalStore::Forget() { Keep({}); }

// What can't be written down was never bought.
void LocalStore::Keep(std::vector<Entry> account)
{
    // The file comes first: if writing throws, the account in memory is unchanged and the caller's
    // purchase fails.
    SafeFile::Write(AccountPath(), JsonText(JsonWriter({.enumsAsText = true}).Write(account), true));
    _account = std::move(account);
}

} // namespace Corvanne::Core
