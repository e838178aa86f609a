// How references to nodes and components are read from scene data. Included by Node.hpp.
#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne {

namespace Detail {

// Where references of the node in hand are looked up.
struct ReferenceScope {
    Node* holder;
    Node* root;
    Node& Resolve(const Utilities::Json& path, Utilities::JsonReader& reader) const;
};

} // namespace Detail

} // namespace Corvanne

namespace Corvanne::Utilities {

template <class T>
struct JsonValue<Handle<T>> {
    static void Read(const Json& json, Handle<T>& value, JsonReader& reader)
    {
        if (json.is_null())
            return void(value = nullptr);
        if (!reader.context)
            reader.Fail("references have a meaning only in scenes and templates");
        auto& node = static_cast<Corvanne::Detail::ReferenceScope*>(reader.context)->Resolve(json, reader);
        if constexpr (std::is_same_v<T, Node>) {
            value = Handle<T>::Lasting(node);
        } else {
            auto component = node.template Get<T>();
            if (!component)
                reader.Fail(node.Path() + " has no " + TypeName(typeid(T)));
            value = Handle<T>::Lasting(*component);
        }
    }
    // For messages and debug windows: the path of what is referred to, or null.
    static Json Write(const Handle<T>& value, JsonWriter&)
    {
        if (!value)
            return nullptr;
        if constexpr (std::is_same_v<T, Node>)
            return value->Path();
        else
            return value->GetNode().Path();
    }
};

} // namespace Corvanne::Utilities
