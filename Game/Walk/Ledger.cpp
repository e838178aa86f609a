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
constexpr int BoardsOfADay = 3;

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
    table.Member("Stages", &Account::Stages);
    table.Member("Rights", &Account::Rights);
    table.Member("Read", &Account::Read);
}

Ledger::Ledger()
{
    if (auto memory = std::getenv(LedgerMemory))
        Utilities::JsonReader("the ledger").Read(Utilities::ParseJson(memory, "the ledger"), _account);
    else
        _account.Rights.PassTime(Time::UtcNow());
}

std::vector<std::string> Ledger::Check()
{
    _problems.clear();
    if (!Possessions::AreKnown())
        return {};
    bool isFirst = _account.Owned.empty(); // what was there before is taken as it is
    std::ifstream log(Application::DataFolder() / "Logs/Analytics.jsonl");
    log.seekg(static_cast<std::streamoff>(_account.Read));
    for (std::string line; std::getline(log, line); _account.Read += line.size() + 1)
        if (!isFirst)
            Hear(Utilities::ParseJson(line, "the log"));
    if (!isFirst)
        Compare(Possessions::Count());
    _account.Owned = Possessions::Count();
    _account.Lent = Possessions::Lent();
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
            _problems.push_back(fmt::format("the player has {} {}, and should have {}", owned[name], name, due));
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
    _account.Rights.PassTime(Utilities::DateTime::Parse(line.at("at").get<std::string>()).value());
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
        Take(sold.mapped().Product, sold.mapped().Things); // it is approved
}

void Ledger::HearEvent(const std::string& event, const Json& params)
{
    if (event == "rewarded_video") // seen to its end
        Take(_account.Asked);
    else if (event == "booster_used")
        Add({{BoosterOf(params["booster_type"]), -1}});
    else if (event == "level_completed")
        WinBoard(params);
    else if (event == "battle_pass_reward_claimed") {
        auto track = params["track"].get<std::string>(), stage = params["stage"].get<std::string>();
        if (!_account.Stages.insert(track + " " + stage).second)
            _problems.push_back(fmt::format("the {} reward {} of the pass was claimed twice", track, stage));
        Add(_worth.OfPass(track, std::stoi(stage)));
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
    int hadOfCampaign = _account.Had[campaign]++, hadOfProduct = _account.Had[campaign + "/" + product]++;
    if (!_account.Rights.Take(_worth, offered, hadOfCampaign, hadOfProduct))
        _problems.push_back(fmt::format("{} was had too early, or too often", product));
    int& points = _account.Points[campaign];
    bool isWhole = hadOfProduct + 1 >= offered.Limit(); // some have to be had twice for their points
    int before = std::exchange(points, points + (isWhole ? offered.Points() : 0));
    Add(things);
    Add(_worth.OfBar(offered, before, points));
}

void Ledger::WinBoard(const Json& params)
{
    if (params["level_mode"] != "daily_challenge") {
        _account.Rights.WinBoard();
        return Add({{"won boards", 1}, {"stars", 1}});
    }
    if (std::stoi(params["level_id"].get<std::string>()) % BoardsOfADay != 0)
        return; // the last one wins the day, however often it was begun anew
    if (_account.Rights.WinDay(params["level_date"], Possessions::Today()))
        Add({{"won days", 1}});
}

void Ledger::Add(const Goods& goods)
{
    for (auto& [name, count] : goods)
        _account.Owned[name] += count;
}

} // namespace Corvanne::Pimbrel
