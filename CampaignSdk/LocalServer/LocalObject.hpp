#pragma once

#include "CampaignSdk/Internal/IPlugin.hpp"
#include "Utilities/Json.hpp"

namespace Corvanne::Orbisk {

// An object of the local plug-in whose getters answer with the members of a JSON object: "getBgColor" with "bgColor",
// "isForced" with "isForced".
class LocalObject final : public PluginObject {
public:
    explicit LocalObject(Utilities::Json members) : _members(std::move(members)) {}

    PluginValue Call(std::string_view method, const PluginArguments& arguments) override;
    // Objects become such objects, lists their text.
    static PluginValue ToValue(const Utilities::Json& json);

private:
    Utilities::Json _members;
};

} // namespace Corvanne::Orbisk
