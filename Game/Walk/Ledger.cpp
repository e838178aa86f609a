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
constexpr auto ChestPoints = "points of the chest";

// How the log calls what the wallet calls otherwise.
std::string BoosterOf(const std::string& use)
{
    return use == "undo" ? "cancel_move" : use == "plate" ? "additional_box" : use;
}

} // namespace

void Ledger::Sale::Describe(Utilities::MemberTable& table)
{
    table.Member("Product", &Sale::Product);
    table.Member("Things", &Sale::Things);
}

void Ledger::Account::Describe(Utilities::MemberTable& table)
{
    table.Member("Owned", &Account::Owned);
    table.Member("Lent", &Account::Lent);
    table.Member("Asked", &Account::Asked);
    table.Member("Sold", &Account::Sold);
    table.Member("Had", &Account::Had);
    table.Member("Points", &Account::Points);
    table.Member("Stage", &Account::Stage);
    table.Member("Stages", &Account::Stages);
    table.Member("Rights", &Account::Rights);
    table.Member("Read", &Account::Read);
}

Ledger::Ledger()
{
    if (auto memory = std::getenv(LedgerMemory))
        Utilities::JsonReader("the ledger").Read(Utilities::ParseJson(memory, "the ledger"), _account);
}

void Ledger::PassTime()
{
    _account.Rights.PassTime(Time::UtcNow());
    if (!_account.Owned.empty())
        ClimbPass(); // it may stand again
}

std::vector<std::string> Ledger::Check()
{
    _problems.clear();
    if (!Possessions::AreKnown())
        return {};
    bool isFirst = _account.Owned.empty(); // what was there before is taken as it is
    std::ifstream log(Application::DataFolder() / "Logs/Analytics.jsonl");
    log.seekg(static_cast<std::streamoff>(_account.Read));
    for (std::string line; std::getline(log, line); _account.Read += line.size() + 1) {
        auto event = Utilities::ParseJson(line, "the log");
        _account.Rights.PassTime(Utilities::DateTime::Parse(event.at("at").get<std::string>()).value());
        if (!isFirst)
            Hear(event);
    }
    PassTime();
    if (!isFirst) {
        Compare(Possessions::Count());
        CheckGift();
    }
    _account.Owned = Possessions::Count();
    if (isFirst)
        _account.Stage = _worth.StagesOfPass(_account.Owned["stars"]);
    _account.Lent = Possessions::Lent();
    _reasons.clear();
    setenv(LedgerMemory, Utilities::JsonText(Utilities::JsonWriter().Write(_account)).c_str(), true);
    return _problems;
}

void Ledger::Compare(Goods owned)
{
    auto lent = Possessions::Lent();
    lent.merge(_account.Lent); // the lesson may be over by now
    for (auto& [name, count] : owned)
        _account.Owned.try_emplace(name);
    for (auto& [name, due] : _account.Owned)
        if (owned[name] != due && !lent.contains(name))
            _problems.push_back(fmt::format("the player has {} {}, and should have {}: {}", owned[name], name, due,
                                            _reasons.contains(name) ? _reasons[name] : "nothing has changed it"));
}

void Ledger::CheckGift()
{
    int before = _account.Had["daily_gift"];
    if (Possessions::IsGiftReady() && !_account.Rights.MayHaveGift(_worth, before))
        _problems.push_back(fmt::format("gift {} lies ready too early", before + 1));
    if (!Possessions::IsGiftReady() && _account.Rights.MustHaveGift(_worth, before))
        _problems.push_back(fmt::format("gift {} is overdue", before + 1));
}

std::vector<std::string> Ledger::Missing() const
{
    std::vector<std::string> missing;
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
    if (line.contains("event"))
        return HearEvent(line["event"], line.value("params", Json::object()));
    auto report = line.value("report", "");
    if (report == "product_click")
        Choose(line["product"]);
    else if (auto sold = _account.Sold.extract(line.value("transaction", "")); sold)
        TakeLate(sold.mapped());
}

void Ledger::HearEvent(const std::string& event, const Json& params)
{
    if (event == "rewarded_video") // seen to its end
        Take(_account.Asked);
    else if (event == "booster_used")
        Add({{BoosterOf(params["booster_type"]), -1}}, "one was used");
    else if (event == "level_completed")
        WinBoard(params);
    else if (event == "battle_pass_reward_earned" && _account.Rights.HasOtherStarts())
        ReachStage(std::stoi(params["stage"].get<std::string>()) + 1); // the clock leaves a doubt when the pass stands
    else if (event == "battle_pass_reward_claimed") {
        auto track = params["track"].get<std::string>(), stage = params["stage"].get<std::string>();
        if (!_account.Stages.insert(track + " " + stage).second)
            _problems.push_back(fmt::format("the {} reward {} of the pass was claimed twice", track, stage));
        auto reason = fmt::format("the {} reward {} of the pass was claimed", track, stage);
        Add(_worth.OfPass(track, std::stoi(stage)), reason);
        Add({{fmt::format("waiting {} rewards of the pass", track), -1}}, reason);
    }
}

// What is free is had at once; for the rest a film or the store has to follow.
void Ledger::Choose(const std::string& product)
{
    _account.Asked = product;
    bool isPaidOtherwise = product == "star" || product.starts_with("star_pass"); // by a won board, or a reached stage
    if (_worth.Find(product).Is("Bonus") && !isPaidOtherwise)
        Take(product);
}

void Ledger::Sell(const Json& sale)
{
    std::string product = sale["sold"];
    if (sale["pending"])
        _account.Sold[sale["transaction"]] = {product, WorthOf(product)};
    else
        Take(product);
}

Goods Ledger::WorthOf(const std::string& product)
{
    auto& offered = _worth.Find(product);
    if (offered.CampaignName() != "daily_chest")
        return _worth.Of(offered, _account.Had[offered.CampaignName()]);
    auto chest = _account.Rights.OpenDailyChest(_worth);
    if (!chest)
        _problems.push_back("a chest of the calendar was opened too early");
    return _worth.OfDailyChest(chest.value_or(0), offered.Is("Rewarded"));
}

void Ledger::Take(const std::string& product, const Goods& things)
{
    auto& offered = _worth.Find(product);
    auto campaign = offered.CampaignName();
    if (campaign == "progress_chest")
        OpenChest();
    int hadOfCampaign = _account.Had[campaign]++, hadOfProduct = _account.Had[campaign + "/" + product]++;
    if (!_account.Rights.Take(_worth, offered, hadOfCampaign, hadOfProduct))
        _problems.push_back(fmt::format("{} was had too early, or too often", product));
    int& points = _account.Points[campaign];
    bool isWhole = hadOfProduct + 1 >= offered.Limit(); // some have to be had twice for their points
    int before = std::exchange(points, points + (isWhole ? offered.Points() : 0));
    Add(things, product + " was had");
    Add(_worth.OfBar(offered, before, points), fmt::format("{} filled the bar of {}", product, campaign));
}

// It is approved. What it opens can't be taken any more once the offer is over.
void Ledger::TakeLate(const Sale& sale)
{
    Take(sale.Product, sale.Things);
    auto& offered = _worth.Find(sale.Product);
    if (!_account.Rights.IsStanding(_worth, offered.CampaignName()))
        for (auto& present : _worth.PresentsAfter(offered))
            Take(present);
}

void Ledger::OpenChest()
{
    if (_account.Owned[ChestPoints] < _worth.BoardsToChest(_account.Had["progress_chest"]))
        _problems.push_back("the chest was opened before it was full");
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
        if (auto day = isLast("level_id") ? _account.Rights.WinDay(date, Possessions::Today()) : std::nullopt)
            Add({{"won days", 1}, {Possessions::DaysOf(*day), 1}}, fmt::format("the day {} was won", date));
        return;
    }
    auto reason = fmt::format("board {} was won", params["level_number"].get<std::string>());
    Add({{"won boards", 1}, {"stars", 1}}, reason);
    ClimbPass();
    if (!isLast("level_number"))
        return;
    int space = _worth.BoardsToChest(_account.Had["progress_chest"]) - _account.Owned[ChestPoints];
    Add({{"finished orders", 1}, {ChestPoints, std::min(BoardsOfAnOrder, space)}}, reason + " and ended its order");
}

// Each stage that the stars reach while the pass stands has a reward on both tracks.
void Ledger::ClimbPass()
{
    if (_account.Rights.IsStanding(_worth, "star_pass"))
        ReachStage(_worth.StagesOfPass(_account.Owned["stars"]));
}

void Ledger::ReachStage(int stage)
{
    if (stage <= _account.Stage)
        return;
    int climbed = stage - std::exchange(_account.Stage, stage);
    Add({{"waiting free rewards of the pass", climbed}, {"waiting paid rewards of the pass", climbed}},
        fmt::format("stage {} of the pass was reached", stage));
}

void Ledger::Add(const Goods& goods, const std::string& reason)
{
    for (auto& [name, count] : goods) {
        _account.Owned[name] += count;
        auto& reasons = _reasons[name];
        reasons += fmt::format("{}{:+} since {}", reasons.empty() ? "" : ", ", count, reason);
    }
}

} // namespace Corvanne::Pimbrel
