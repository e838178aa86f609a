#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

enum class ServiceState {
    Disabled = 0,               // not loaded, or ended
    WaitingForDependencies = 1, // the services it needs have not all finished loading
    Initializing = 2,
    Failed = 3, // the initialisation threw, or the start was cancelled
    Ready = 4,
};

constexpr auto EnumTable(ServiceState) { return Utilities::OwnNames<ServiceState>(); }

constexpr bool IsReady(ServiceState state) { return state == ServiceState::Ready; }
constexpr bool IsDisabled(ServiceState state)
{
    return state == ServiceState::Disabled || state == ServiceState::Failed;
}
constexpr bool IsInitializing(ServiceState state)
{
    return state == ServiceState::WaitingForDependencies || state == ServiceState::Initializing;
}

} // namespace Corvanne::Core
