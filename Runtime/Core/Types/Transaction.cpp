#include "Runtime/Core/Types/Transaction.hpp"

#include <fmt/format.h>
#include <random>

namespace Corvanne::Orbisk::Types {

namespace {

// A random identifier in the form that back ends know: 8-4-4-4-12 hexadecimal digits, the version and variant marked.
std::string NewId()
{
    std::random_device random;
    auto a = random(), b = random(), c = random(), d = random();
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xfff, 0x8000 | (c >> 16 & 0x3fff),
                       c & 0xffff, d);
}

} // namespace

Transaction Transaction::CreateIncome(std::string source)
{
    return {NewId(), TransactionType::Income, std::move(source)};
}
Transaction Transaction::CreateExpense() { return {NewId(), TransactionType::Expense, {}}; }
Transaction Transaction::CreateCorrection() { return {NewId(), TransactionType::Correction, {}}; }

} // namespace Corvanne::Orbisk::Types
