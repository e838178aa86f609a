/*
 * Replays the lines added to the event log since the last reading and compares the resulting
 * account with what the game counts. Follow moves the clock of Rights to each line's time before
 * Hear books its effect, mostly through Take, Claim or WinBoard, which end in Add. Check calls
 * Follow, compares, then makes the real count the next base and stores the whole account in the
 * environment. An empty Owned means that no base has been taken yet, so events move the clock and
 * the reading position but book nothing.
 */
#include "Game/Walk/Ledger.hpp"

#include "Engine/Application.hpp"
#include "Engine/Time.hpp"
#include "Game/Walk/Possessions.hpp"
#include "Utilities/Json.hpp"

#include <cstdlib>
#include <fmt/format.h>
#include <fstream>

namespace Corvanne::Pimbrel {

namespace {

constexpr auto LedgerMemory = "PIMBREL_LEDGER"; // in the environment, which a new start takes over
constexpr int BoardsOfAnOrder = 3;              // or of a day
// These are keys of Owned and have to be spelled as Possessions::Count spells them, because
// Compare reads a name that the count lacks as 0.
constexpr auto ChestPoints = "points of the chest", LatePremiums = "late premiums";
constexpr auto WaitingFree = "waiting free rewards of the pass", WaitingPaid = "waiting paid rewards of the pass";
// PremiumOf cuts this prefix off by its length and keeps the rest, so "star_pass_7" gives
// "star_pass_premium_7". A name shorter than the prefix makes substr throw.
const std::string StarPass = "star_pass";

// Sold with such an offer of the pass.
std::string PremiumOf(const std::string& offer) { return "star_pass_premium" + offer.substr(StarPass.size()); }

// How the log calls what the wallet calls otherwise.
std::string BoosterOf(const std::string& use)
{
    // The result is a key of Owned: an "undo" in the log lowers "cancel_move". A name not listed
    // here passes unchanged.
    return use == "undo" ? "cancel_move" : use == "plate" ? "additional_box" : use;
}

} // namespace

void Ledger::Choice::Describe(Utilities::MemberTable& table)
{
    table.Member("Product", &Choice::Product);
    table.Member("Offer", &Choice::Offer);
}

void Ledger::Sale::Describe(Utilities::MemberTable& table)
{
    table.Member("Choice", &Sale::Choice);
    table.Member("Things", &Sale::Things);
}

void Ledger::Pass::Describe(Utilities::MemberTable& table)
{
    table.Member("Beginning", &Pass::Beginning);
    table.Member("End", &Pass::End);
    table.Member("IsGone", &Pass::IsGone);
    table.Member("Stage", &Pass::Stage);
    table.Member("HasLatePremium", &Pass::HasLatePremium);
    table.Member("Claimed", &Pass::Claimed);
    table.Member("Aside", &Pass::Aside);
}

// Check writes what is listed here and the constructor reads it back. The reasons, the problems
// and the time of the last turn lie outside Account and begin afresh with each start.
void Ledger::Account::Describe(Utilities::MemberTable& table)
{
    table.Member("Owned", &Account::Owned);
    table.Member("Lent", &Account::Lent);
    table.Member("Asked", &Account::Asked);
    table.Member("Shown", &Account::Shown);
    table.Member("Sold", &Account::Sold);
    table.Member("Had", &Account::Had);
    table.Member("Points", &Account::Points);
    table.Member("PresentPass", &Account::PresentPass);
    table.Member("Passes", &Account::Passes);
    table.Member("Rights", &Account::Rights);
    table.Member("Read", &Account::Read);
}

Ledger::Ledger()
{
    // Without the variable Owned stays empty, and the first Check that gets through takes the
    // player's things as the base without comparing them.
    if (auto memory = std::getenv(LedgerMemory))
        Utilities::JsonReader("the ledger").Read(Utilities::ParseJson(memory, "the ledger"), _account);
}

void Ledger::Follow()
{
    // Read stays where it is, so the lines are heard later, once there is something to compare
    // them with.
    if (!Possessions::AreKnown())
        return;
    std::ifstream log(Application::DataFolder() / "Logs/Analytics.jsonl");
    log.seekg(static_cast<std::streamoff>(_account.Read));
    // Read counts bytes: getline drops the newline, so a line of 120 bytes moves it by 121. It
    // moves after the line was heard.
    for (std::string line; std::getline(log, line); _account.Read += line.size() + 1) {
        auto event = Utilities::ParseJson(line, "the log");
        PassTime(Utilities::DateTime::Parse(event.at("at").get<std::string>()).value());
        if (!_account.Owned.empty()) // what was there before is taken as it is
            Hear(event);
    }
    // The last line may be old. Without this step a pass that has changed since then would go
    // unnoticed until the next event.
    PassTime(Time::UtcNow());
}

// The order matters: the pass is chosen by the clock that Rights has just been given, and a late
// premium goes to the pass chosen.
void Ledger::PassTime(const Utilities::DateTime& now)
{
    _account.Rights.PassTime(now);
    TurnToPass();
    UseLatePremium();
}

std::vector<std::string> Ledger::Check()
{
    constexpr double settling = 1; // second until the game has heard of another pass
    Follow();
    // Problems, reasons and booked changes are kept on this way out, so the next Check that gets
    // through still judges them.
    if (!Possessions::AreKnown() || Time::UnscaledNow() < _turned + settling)
        return {};
    if (!_account.Owned.empty()) {
        Compare(Possessions::Count());
        CheckGift();
    }
    // Taking over the real count, even a wrong one, keeps a single mismatch from being reported at
    // each later Check.
    _account.Owned = Possessions::Count();
    _account.Lent = Possessions::Lent();
    _reasons.clear();
    // Read and Owned are stored together, so a new start goes on from a position in the log that
    // fits its base.
    setenv(LedgerMemory, Utilities::JsonText(Utilities::JsonWriter().Write(_account)).c_str(), true);
    return std::exchange(_problems, {});
}

void Ledger::Compare(Goods owned)
{
    auto lent = Possessions::Lent();
    // What was lent at either check is not compared. Merging takes names out of the remembered
    // set, which Check fills anew right after.
    lent.merge(_account.Lent); // the lesson may be over by now
    // Gives a thing that nobody expected a due number of 0, so that it is compared too. The other
    // way round, owned[name] yields 0 for a thing that has vanished.
    for (auto& [name, count] : owned)
        _account.Owned.try_emplace(name);
    for (auto& [name, due] : _account.Owned)
        if (owned[name] != due && !lent.contains(name))
            _problems.push_back(fmt::format("the player has {} {}, and should have {}: {}", owned[name], name, due,
                                            _reasons.contains(name) ? _reasons[name] : "nothing has changed it"));
}

void Ledger::CheckGift()
{
    // Take counts gifts under this name. While the gift may be ready but need not be, neither test
    // below complains.
    int before = _account.Had["daily_gift"];
    if (Possessions::IsGiftReady() && !_account.Rights.MayHaveGift(_worth, before))
        _problems.push_back(fmt::format("gift {} lies ready too early", before + 1));
    if (!Possessions::IsGiftReady() && _account.Rights.MustHaveGift(_worth, before))
        _problems.push_back(fmt::format("gift {} is overdue", before + 1));
}

std::vector<std::string> Ledger::Missing() const
{
    std::vector<std::string> missing;
    // A pending sale stays in Sold until Hear meets its transaction again, so whatever is left was
    // never handed over.
    for (auto& [transaction, sale] : _account.Sold)
        missing.push_back("the player never got what they paid for: " + transaction);
    return missing;
}

// ---- What happened

void Ledger::Hear(const Json& line)
{
    auto to = line.at("to");
    if (to == "Store")
        return Sell(line);
    if (to != "Orbisk")
        return;
    if (line.contains("session"))
        return ForgetOldPasses();
    if (line.contains("event"))
        return HearEvent(line["event"], line.value("params", Json::object()));
    if (line.contains("spot") && line["campaign"].is_string())
        return See(line["campaign"]);
    // The sale is extracted before it is booked, so a transaction reported twice gives its things
    // once.
    auto report = line.value("report", "");
    if (report == "product_click")
        Choose(line["product"]);
    else if (auto sold = _account.Sold.extract(line.value("transaction", "")); sold)
        TakeLate(sold.mapped());
}

void Ledger::HearEvent(const std::string& event, const Json& params)
{
    // What the film was for is taken from the last click that Choose kept.
    if (event == "rewarded_video") // seen to its end
        Take(_account.Asked);
    else if (event == "booster_used")
        Add({{BoosterOf(params["booster_type"]), -1}}, "one was used");
    else if (event == "level_completed")
        WinBoard(params);
    else if (event == "battle_pass_reward_claimed")
        Claim(params["track"], std::stoi(params["stage"].get<std::string>()));
}

// What was had the last time must not be forgotten because of a wrong name.
void Ledger::See(const std::string& offer)
{
    auto campaign = Worth::WithoutDay(offer);
    if (auto due = _account.Rights.NameOfOffer(_worth, campaign); due != offer)
        _problems.push_back(fmt::format("{} was offered in place of {}", offer, due));
    // ChoiceOf reads this later, so that purchases are counted under the full name the player was
    // shown.
    _account.Shown[campaign] = offer;
}

Ledger::Choice Ledger::ChoiceOf(const std::string& product) const
{
    auto campaign = _worth.Find(product).CampaignName();
    auto shown = _account.Shown.find(campaign);
    return {product, shown == _account.Shown.end() ? campaign : shown->second};
}

// What is free is had at once; for the rest a film or the store has to follow.
void Ledger::Choose(const std::string& product)
{
    _account.Asked = ChoiceOf(product);
    // WinBoard books the star and Claim the rewards of the pass. Taking them here as well would
    // count them twice.
    bool isPaidOtherwise = product == "star" || product.starts_with(StarPass); // by a won board, or a reached stage
    if (_worth.Find(product).Is("Bonus") && !isPaidOtherwise)
        Take(_account.Asked);
}

void Ledger::Sell(const Json& sale)
{
    auto choice = ChoiceOf(sale["sold"]);
    // The worth depends on how often the offer was had, so it is fixed at the sale and not when
    // the approval comes.
    if (sale["pending"])
        _account.Sold[sale["transaction"]] = {choice, WorthOf(choice)};
    else
        Take(choice);
}

Goods Ledger::WorthOf(const Choice& choice)
{
    auto& offered = _worth.Find(choice.Product);
    if (offered.CampaignName() != "daily_chest") {
        auto goods = _worth.Of(offered, _account.Had[choice.Offer]);
        // PayEarlierPasses and UseLatePremium look for this key to learn whether a pass has its
        // own premium.
        if (offered.Is("NonConsumable"))
            goods["bought " + choice.Product] = 1;
        return goods;
    }
    auto chest = _account.Rights.OpenDailyChest(_worth);
    if (!chest)
        _problems.push_back("a chest of the calendar was opened too early");
    return _worth.OfDailyChest(chest.value_or(0), offered.Is("Rewarded"));
}

void Ledger::Take(const Choice& choice, const Goods& things)
{
    auto& [product, offer] = choice;
    auto& offered = _worth.Find(product);
    // Has to come before the counts rise, because the size of the chest depends on how many were
    // opened before it.
    if (offer == "progress_chest")
        OpenChest();
    int hadOfOffer = _account.Had[offer]++, hadOfProduct = _account.Had[offer + "/" + product]++;
    if (!_account.Rights.Take(_worth, offered, hadOfOffer, hadOfProduct))
        _problems.push_back(fmt::format("{} was had too early, or too often", product));
    int& points = _account.Points[offer];
    // With a limit of 2, the first time gives 0 + 1 >= 2, so no points, and the second gives 1 + 1
    // >= 2, so all of them.
    bool isWhole = hadOfProduct + 1 >= offered.Limit(); // some have to be had twice for their points
    int before = std::exchange(points, points + (isWhole ? offered.Points() : 0));
    Add(things, product + " was had");
    Add(_worth.OfBar(offered, before, points), fmt::format("{} filled the bar of {}", product, offer));
    if (Worth::WithoutDay(offer) != StarPass)
        return;
    // Premium may have come too late for its own pass, or to one that has an earlier one.
    auto& pass = _account.Passes[offer];
    // A pass that begins later than the present clock isn't standing either, but it is not over.
    bool isOver = pass.Beginning <= _account.Rights.Clock() && !_account.Rights.IsStanding(_worth, offer);
    // The exchange stands first so that it always runs: a pass that now gets its own premium gives
    // the late one back for another pass.
    if (std::exchange(pass.HasLatePremium, false) || (isOver && pass.Stage == 0))
        Add({{LatePremiums, 1}}, product + " opened nothing");
    PayEarlierPasses();
}

// It is approved. What it opens can't be taken any more once the offer is over.
void Ledger::TakeLate(const Sale& sale)
{
    auto& [product, offer] = sale.Choice;
    Take(sale.Choice, sale.Things);
    if (!_account.Rights.IsStanding(_worth, offer))
        for (auto& present : _worth.PresentsAfter(_worth.Find(product)))
            Take({present, offer});
}

void Ledger::OpenChest()
{
    if (_account.Owned[ChestPoints] < _worth.BoardsToChest(_account.Had["progress_chest"]))
        _problems.push_back("the chest was opened before it was full");
    // Books the negative of all points, so the count ends at 0 even if the chest was opened too
    // early.
    Add({{ChestPoints, -_account.Owned[ChestPoints]}}, "the chest was opened");
}

void Ledger::WinBoard(const Json& params)
{
    auto isLast = [&](const char* number) {
        return std::stoi(params[number].get<std::string>()) % BoardsOfAnOrder == 0;
    };
    if (params["level_mode"] == "daily_challenge") {
        // The last one wins the day, however often it was begun anew.
        std::string date = params["level_date"];
        // Boards 1 and 2 of a day book nothing, and neither does a third one for which WinDay
        // returns no day.
        if (auto day = isLast("level_id") ? _account.Rights.WinDay(date, Possessions::Today()) : std::nullopt)
            Add({{"won days", 1}, {Possessions::DaysOf(*day), 1}}, fmt::format("the day {} was won", date));
        return;
    }
    auto reason = fmt::format("board {} was won", params["level_number"].get<std::string>());
    // The star has to be booked first, since ClimbPass works out the stage from the stars owned.
    Add({{"won boards", 1}, {"stars", 1}}, reason);
    ClimbPass();
    if (!isLast("level_number"))
        return;
    // Points beyond a full chest are lost: if it needs 10 and holds 9, an ended order adds min(3,
    // 1) = 1.
    int space = _worth.BoardsToChest(_account.Had["progress_chest"]) - _account.Owned[ChestPoints];
    Add({{"finished orders", 1}, {ChestPoints, std::min(BoardsOfAnOrder, space)}}, reason + " and ended its order");
}

// The clock may have been put back to one that is gone. Then the latest before it has the place, though it is over.
std::string Ledger::FindPass() const
{
    auto& passes = _account.Passes;
    auto offer = _account.Rights.NameOfOffer(_worth, StarPass);
    if (auto known = passes.find(offer); known == passes.end() || !known->second.IsGone)
        return offer;
    auto latest = passes.end();
    for (auto pass = passes.begin(); pass != passes.end(); ++pass)
        if (!pass->second.IsGone && pass->second.Beginning <= _account.Rights.Clock() &&
            (latest == passes.end() || pass->second.Beginning > latest->second.Beginning))
            latest = pass;
    // With no candidate left, the present pass keeps its place.
    return latest == passes.end() ? _account.PresentPass : latest->first;
}

// At a start of the game. What the store has still to approve may open rewards.
void Ledger::ForgetOldPasses()
{
    constexpr int kept = 3; // of those that are over
    // Of four passes that are over, the first has three later ones and goes, while the second has
    // two and stays. A pass with a pending sale is spared.
    for (auto& [offer, pass] : _account.Passes)
        if (std::ranges::none_of(_account.Sold, [&](auto& sale) { return sale.second.Choice.Offer == offer; }))
            pass.IsGone |= std::ranges::count_if(_account.Passes, [&](auto& other) {
                               return !other.second.IsGone && other.second.Beginning > pass.Beginning &&
                                      other.second.End <= _account.Rights.Clock();
                           }) >= kept;
}

// Each pass has its own stars.
void Ledger::TurnToPass()
{
    auto offer = FindPass();
    auto last = std::exchange(_account.PresentPass, offer);
    // An unset beginning marks a pass met for the first time. Its times are then kept, however the
    // clock is turned later.
    if (auto& pass = _account.Passes[offer]; pass.Beginning == Utilities::DateTime()) {
        pass.Beginning = _account.Rights.BeginningOfOffer(_worth, StarPass);
        pass.End = pass.Beginning.AddHours(_worth.TimesOf(StarPass).Hours);
    }
    if (last == offer || _account.Owned.empty())
        return;
    _turned = Time::UnscaledNow();
    for (auto name : {"stars", WaitingFree, WaitingPaid}) {
        int aside = _account.Passes[last].Aside[name] = _account.Owned[name];
        // Books the difference: with 12 stars for the old pass and 5 set aside for the new one, -7
        // leaves 5. A new pass starts from 0.
        Add({{name, _account.Passes[offer].Aside[name] - aside}}, offer + " took the place of " + last);
    }
    // Has to follow the loop, because paying lowers the numbers just set aside for the old pass.
    PayEarlierPasses();
}

// Each stage that the stars reach while the pass stands has a reward on both tracks.
void Ledger::ClimbPass()
{
    auto& reached = _account.Passes[_account.PresentPass].Stage;
    int stage = _worth.StagesOfPass(_account.Owned["stars"]);
    // A stage once reached is not lowered, so it can't give its rewards again.
    if (stage <= reached || !_account.Rights.IsStanding(_worth, _account.PresentPass))
        return;
    // One star may pass several stages: from 4 to 6, two rewards wait on each track.
    int climbed = stage - std::exchange(reached, stage);
    Add({{WaitingFree, climbed}, {WaitingPaid, climbed}}, fmt::format("stage {} of the pass was reached", stage));
}

void Ledger::Claim(const std::string& track, int stage)
{
    auto offer = ChoiceOf("star_pass_free").Offer;
    auto reason = fmt::format("the {} reward {} of {} was claimed", track, stage, offer);
    // PayEarlierPasses uses the same form of key, such as "free 4", so a reward claimed here isn't
    // paid out there again.
    if (!_account.Passes[offer].Claimed.insert(fmt::format("{} {}", track, stage)).second)
        _problems.push_back(reason + " twice");
    Add(_worth.OfPass(track, stage), reason);
    Add({{track == "free" ? WaitingFree : WaitingPaid, -1}}, reason);
}

// What waits there is given to the player at once. A later one comes again: the clock was put back.
void Ledger::PayEarlierPasses()
{
    for (auto& [offer, pass] : _account.Passes) {
        if (pass.Beginning >= _account.Passes[_account.PresentPass].Beginning)
            continue;
        bool isPaid = pass.HasLatePremium || _account.Owned.contains("bought " + PremiumOf(offer));
        // A Stage of 3 covers stages 0, 1 and 2. A paid reward is marked as claimed only if the
        // premium is there, so that Take can still have it paid when the premium comes later.
        for (int stage = 0; stage < pass.Stage; ++stage)
            for (std::string track : {"free", "paid"})
                if ((track == "free" || isPaid) && pass.Claimed.insert(fmt::format("{} {}", track, stage)).second) {
                    Add(_worth.OfPass(track, stage), fmt::format("the {} reward {} of {} waited", track, stage, offer));
                    --pass.Aside[track == "free" ? WaitingFree : WaitingPaid];
                }
    }
}

// What was paid for too late is for a pass that the player didn't buy, once they reach something in it.
void Ledger::UseLatePremium()
{
    auto& pass = _account.Passes[_account.PresentPass];
    // The test for an empty Owned has to stay first: looking up the late premiums would create an
    // entry, and the account would pass for one with a base.
    if (_account.Owned.empty() || _account.Owned[LatePremiums] == 0 || pass.Stage == 0 || pass.HasLatePremium ||
        _account.Owned.contains("bought " + PremiumOf(_account.PresentPass)) ||
        !_account.Rights.IsStanding(_worth, _account.PresentPass))
        return;
    // From now on PayEarlierPasses treats the paid track as open once this pass is an earlier one.
    pass.HasLatePremium = true;
    Add({{LatePremiums, -1}}, _account.PresentPass + " had none of its own");
}

void Ledger::Add(const Goods& goods, const std::string& reason)
{
    for (auto& [name, count] : goods) {
        _account.Owned[name] += count;
        auto& reasons = _reasons[name];
        // Changes are strung together with their signs, as in "+1 since board 7 was won", and
        // Compare quotes them if the number is wrong.
        reasons += fmt::format("{}{:+} since {}", reasons.empty() ? "" : ", ", count, reason);
    }
}

} // namespace Corvanne::Pimbrel
