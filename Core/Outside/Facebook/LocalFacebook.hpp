/*
 * Declares an SDK whose only state is whether its start worked, as decided from the settings in
 * OutsideServices.
 */
#pragma once

#include "Core/Outside/Facebook/IFacebook.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

// Stands in for the SDK: writes down what it is told.
class LocalFacebook final : public Object, public IFacebook {
public:
    Task<> Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    void SetAutoLogAppEvents(bool isEnabled) override;
    void SetAdvertiserIdCollection(bool isEnabled) override;
    void ActivateApp() override;
    void LogAppEvent(const std::string& name, const Utilities::NamedValues& params) override;

private:
    // False until Initialize has run. The calls that write to the log don't look at it, so callers
    // have to ask first.
    bool _isInitialized = false;
    Need<OutsideServices> _services{this};
};

} // namespace Corvanne::Core
