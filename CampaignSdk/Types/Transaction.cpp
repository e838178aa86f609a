/*
 * Makes the three kinds of transaction, each under a new id from Random; only an income carries a
 * source, the other two leave it empty.
 */
#include "CampaignSdk/Types/Transaction.hpp"

#include "Utilities/Random.hpp"

namespace Corvanne::Orbisk::Types {

using Utilities::Random;

Transaction Transaction::CreateIncome(std::string source)
{
    return {Random::NewId(), TransactionType::Income, std::move(source)};
}
Transaction Transaction::CreateExpense() { return {Random::NewId(), TransactionType::Expense, {}}; }
Transaction Transaction::CreateCorrection() { return {Random::NewId(), TransactionType::Correction, {}}; }

} // namespace Corvanne::Orbisk::Types
