/*
 * Gives a milestone's token for the platform and turns its old flags into a type.
 */
#include "Core/Outside/Attribution/AdjustEvent.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Core {

const std::string& AdjustEvent::GetToken() const
{
    // PlatformKind::Other gets the Android token too.
    return Application::Platform() == PlatformKind::IPhone ? TokenIOS : TokenAndroid;
}

void AdjustEvent::Renew()
{
    // The flag is emptied once used, so a second call leaves the type alone. If both flags are
    // true, Threshold wins, as it is set last.
    if (Unique.value_or(false)) {
        Type = AdjustEventType::Concrete;
        Unique.reset();
    }
    if (IsBorderValue.value_or(false)) {
        Type = AdjustEventType::Threshold;
        IsBorderValue.reset();
    }
}

void AdjustEvent::Describe(Utilities::MemberTable& table)
{
    table.Member("Id", &AdjustEvent::Id);
    table.Member("Type", &AdjustEvent::Type);
    table.Member("Unique", &AdjustEvent::Unique).Hidden();
    table.Member("IsBorderValue", &AdjustEvent::IsBorderValue).Hidden();
    table.Member("DesiredValue", &AdjustEvent::DesiredValue);
    table.Member("Day0", &AdjustEvent::Day0);
    table.Member("TokenAndroid", &AdjustEvent::TokenAndroid);
    table.Member("TokenIOS", &AdjustEvent::TokenIOS);
}

} // namespace Corvanne::Core
