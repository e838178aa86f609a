/*
 * Makes a callback whose calls run a handler through an event, so that the handler can be detached
 * while the plug-in still holds the callback.
 */
#include "CampaignSdk/Internal/PluginCallback.hpp"

#include "CampaignSdk/Types/OrbiskException.hpp"

namespace Corvanne::Orbisk {

std::shared_ptr<PluginCallback> PluginCallback::Make(std::string interface, std::string method, Handler handler,
                                                     Subscription& relay)
{
    auto callback = std::make_shared<PluginCallback>();
    callback->_interface = std::move(interface);
    callback->_method = std::move(method);
    // The subscription goes to the caller, not into the callback, so the caller decides how long
    // the handler is reached.
    relay = callback->_called.Subscribe(std::move(handler));
    return callback;
}

PluginValue PluginCallback::Call(std::string_view method, const PluginArguments& arguments)
{
    if (method != _method)
        throw OrbiskException(_interface + " has no method " + std::string(method));
    _called(arguments);
    return {};
}

} // namespace Corvanne::Orbisk
