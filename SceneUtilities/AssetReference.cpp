/*
 * Builds asset references from text or JSON, and reports those that lead to no file.
 */
#include "SceneUtilities/AssetReference.hpp"

#include "Engine/Assets/Assets.hpp"

namespace Corvanne::Utilities {

AssetReference CreateAssetReference(std::string_view guid)
{
    std::vector<std::string> pieces;
    while (!guid.empty()) {
        auto colon = std::min(guid.find(':'), guid.size());
        if (colon > 0)
            pieces.emplace_back(guid.substr(0, colon));
        guid.remove_prefix(std::min(colon + 1, guid.size()));
    }
    // Pads a missing part with an empty one and drops pieces after the second: "a::b:c" gives "a"
    // and "b".
    pieces.resize(2);
    return {pieces[0], pieces[1]};
}

AssetReference CreateAssetReference(std::string_view guid, std::string_view subObjectName)
{
    return guid.empty() ? AssetReference() : AssetReference{std::string(guid), std::string(subObjectName)};
}

void JsonValue<AssetReference>::Read(const Json& json, AssetReference& value, JsonReader& reader)
{
    value = json.is_string() ? CreateAssetReference(json.get_ref<const std::string&>()) : AssetReference();
    // Only a report, made when someone listens; the value stays as read.
    if (reader.onUnknownKey && !value.IsEmpty() && !Assets::Exists(value.Guid))
        reader.onUnknownKey(reader.Place() + ": there is no file " + value.Guid);
}

} // namespace Corvanne::Utilities
