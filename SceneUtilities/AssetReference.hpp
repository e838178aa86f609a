#pragma once

#include "Engine/Assets/AssetHandle.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// Names an asset in data: the path of its file in Assets/, and one named part inside it where that is meant. As text
// the two stand with a colon between them.
struct AssetReference {
    std::string Guid;
    std::string SubObjectName;

    bool IsEmpty() const { return Guid.empty(); }
    std::string RuntimeKey() const { return SubObjectName.empty() ? Guid : Guid + ":" + SubObjectName; }
    bool operator==(const AssetReference&) const = default;
};

// Reads the text form; empty pieces between colons do not count.
AssetReference CreateAssetReference(std::string_view guid);
AssetReference CreateAssetReference(std::string_view guid, std::string_view subObjectName);

// Names a built-in resource by its path.
struct ResourceRef {
    std::string Path;
    // The asset, or a handle that tests false when there is none of this type.
    template <class T>
    AssetHandle<T> Load() const
    {
        return AssetHandle<T>::Load(Path);
    }
    bool operator==(const ResourceRef&) const = default;
};

template <>
struct JsonValue<AssetReference> {
    static void Read(const Json& json, AssetReference& value, JsonReader& reader);
    static Json Write(const AssetReference& value, JsonWriter&) { return value.RuntimeKey(); }
};
template <>
struct JsonValue<ResourceRef> {
    static void Read(const Json& json, ResourceRef& value, JsonReader& reader) { reader.Read(json, value.Path); }
    static Json Write(const ResourceRef& value, JsonWriter&) { return value.Path; }
};

} // namespace Corvanne::Utilities
