#pragma once

#include "Core/Base/Config/IJsonSerializer.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {

// The application's reader of JSON from outside. It takes 3.5 for a whole number and names for enumeration members.
class DefaultJsonSerializer final : public Object, public IJsonSerializer {
public:
    using IJsonSerializer::Serialize;
    using IJsonSerializer::TryDeserialize;

    bool TryDeserialize(std::string_view json, const Utilities::ValueType& type, void* value) override;
    std::string Serialize(const void* value, const Utilities::ValueType& type, JsonFormatter formatter) override;
};

} // namespace Corvanne::Core
