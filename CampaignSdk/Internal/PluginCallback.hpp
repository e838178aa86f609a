#pragma once

#include "CampaignSdk/Internal/IPlugin.hpp"
#include "CampaignSdk/Utils/CrossThreadEvent.hpp"

namespace Corvanne::Orbisk {

// What the plug-in is given to call back: an object that answers to the one method of an interface. It is called on a
// thread of the plug-in's choice, which may keep it for ever; once the relay has ended it leads nowhere.
class PluginCallback final : public PluginObject {
public:
    using Handler = std::function<void(const PluginArguments&)>;

    static std::shared_ptr<PluginCallback> Make(std::string interface, std::string method, Handler handler,
                                                Subscription& relay);

    const std::string& Interface() const { return _interface; }
    PluginValue Call(std::string_view method, const PluginArguments& arguments) override;

private:
    std::string _interface, _method;
    CrossThreadEvent<const PluginArguments&> _called;
};

} // namespace Corvanne::Orbisk
