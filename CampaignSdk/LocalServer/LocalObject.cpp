/*
 * Answers getter calls from the members of a JSON object and converts JSON values to plug-in
 * values, wrapping nested objects so that they can be asked in turn.
 */
#include "CampaignSdk/LocalServer/LocalObject.hpp"

#include "CampaignSdk/Types/OrbiskException.hpp"

namespace Corvanne::Orbisk {

using Utilities::Json;

PluginValue LocalObject::Call(std::string_view method, const PluginArguments&)
{
    std::string key(method);
    // The length test leaves a bare "get" as it is, so that key[0] exists below.
    if (key.starts_with("get") && key.size() > 3) {
        key.erase(0, 3);
        key[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(key[0])));
    }
    auto found = _members.find(key);
    // A member that is there but null gives an empty value; only a missing one throws.
    if (found == _members.end())
        throw OrbiskException("The plug-in's object has no method " + std::string(method));
    return ToValue(*found);
}

PluginValue LocalObject::ToValue(const Json& json)
{
    switch (json.type()) {
    case Json::value_t::null:
        return {};
    case Json::value_t::boolean:
        return json.get<bool>();
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned:
        return json.get<std::int64_t>();
    case Json::value_t::number_float:
        return json.get<double>();
    case Json::value_t::string:
        return json.get<std::string>();
    case Json::value_t::object:
        return std::make_shared<LocalObject>(json);
    default:
        return Utilities::JsonText(json);
    }
}

} // namespace Corvanne::Orbisk
