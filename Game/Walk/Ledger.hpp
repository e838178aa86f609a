#pragma once

#include "Game/Walk/Rights.hpp"

#include <cstdint>
#include <set>
#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// What the player must own, by an account that the game doesn't write: all that was there, plus what was won, bought
// and claimed, minus what was used, each once.
//
// The log of what leaves the game (SentLog) says what happened, Worth what it is worth, and Rights whether the player
// had a right to it. What the wallet itself reports is passed over. The account outlives a new start of the game.
class Ledger {
public:
    Ledger();
    // Takes in what has happened since the last time. Has to hear of every time that the clock shows, right or wrong.
    void Follow();
    // Answers in words whatever the player has too much or too little of, or got without a right to it, and goes on
    // from what they have.
    std::vector<std::string> Check();
    // What the store sold and the player never got.
    std::vector<std::string> Missing() const;

private:
    using Json = Utilities::Json;

    // What the player chose, and from which offer: one that comes again has another name each time.
    struct Choice {
        std::string Product, Offer;
        static void Describe(Utilities::MemberTable& table);
    };
    // What the store has still to approve, and what it gives then.
    struct Sale {
        Ledger::Choice Choice;
        Goods Things;
        static void Describe(Utilities::MemberTable& table);
    };
    struct Pass {
        Utilities::DateTime Beginning, End;
        bool IsGone = false;           // for good, long after its end
        int Stage = 0;                 // that was reached
        bool HasLatePremium = false;   // that was paid for an earlier one
        std::set<std::string> Claimed; // stages, by track
        Goods Aside;                   // what is counted of it, while another pass has its place
        static void Describe(Utilities::MemberTable& table);
    };
    // What is remembered over a new start.
    struct Account {
        Goods Owned;
        std::set<std::string> Lent;
        Choice Asked;                             // the last one
        std::map<std::string, std::string> Shown; // offers, by campaign
        std::map<std::string, Sale> Sold;         // by transaction
        std::map<std::string, int> Had;           // how many products of an offer, and how often each
        std::map<std::string, int> Points;        // in the bars of offers
        std::string PresentPass;
        std::map<std::string, Pass> Passes; // by offer
        Pimbrel::Rights Rights;
        std::uint64_t Read = 0; // of the log, in bytes
        static void Describe(Utilities::MemberTable& table);
    };

    void PassTime(const Utilities::DateTime& now);
    void Compare(Goods owned);
    void CheckGift();
    void Hear(const Json& line);
    void HearEvent(const std::string& event, const Json& params);
    void See(const std::string& offer);
    Choice ChoiceOf(const std::string& product) const;
    void Choose(const std::string& product);
    void Sell(const Json& sale);
    Goods WorthOf(const Choice& choice);
    void Take(const Choice& choice) { Take(choice, WorthOf(choice)); }
    void Take(const Choice& choice, const Goods& things);
    void TakeLate(const Sale& sale);
    void OpenChest();
    void WinBoard(const Json& params);
    std::string FindPass() const;
    void TurnToPass();
    void ForgetOldPasses();
    void ClimbPass();
    void Claim(const std::string& track, int stage);
    void PayEarlierPasses();
    void UseLatePremium();
    // What it was for tells a programmer where to look if it doesn't agree.
    void Add(const Goods& goods, const std::string& reason);

    Worth _worth;
    Account _account;
    std::map<std::string, std::string> _reasons; // why the number of a thing has changed since the last time
    std::vector<std::string> _problems;
    double _turned = -std::numeric_limits<double>::infinity(); // when another pass took the place
};

} // namespace Corvanne::Pimbrel
