#pragma once

#include "CampaignSdk/Types/TrackingRecords.hpp"
#include "Utilities/EnumTable.hpp"

#include <string>

namespace Corvanne::Orbisk::Types {

// A purchase as the SDK records it.
struct PurchaseInfo {
    ProductInfo Product;
    std::string TransactionId, OriginalTransactionId;
};

enum class TransactionType { Income, Expense, Correction };

constexpr auto EnumTable(TransactionType)
{
    using enum TransactionType;
    return std::to_array<Utilities::EnumEntry<TransactionType>>(
        {{Income, "Income", "receive"}, {Expense, "Expense", "spend"}, {Correction, "Correction", "spend_correction"}});
}

// Items that came or went, under a number that no other transaction has.
struct Transaction {
    std::string Id;
    TransactionType Type = TransactionType::Income;
    std::string Source; // of an income

    static Transaction CreateIncome(std::string source);
    static Transaction CreateExpense();
    static Transaction CreateCorrection();
};

} // namespace Corvanne::Orbisk::Types
