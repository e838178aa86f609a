#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/MemberTable.hpp"

#include <string>

namespace Corvanne::Orbisk {

enum class ArtifactType { Image, Bundle };

constexpr auto EnumTable(ArtifactType)
{
    return std::to_array<Utilities::EnumEntry<ArtifactType>>(
        {{ArtifactType::Image, "Image"}, {ArtifactType::Bundle, "Bundle"}});
}

// A picture or a bundle that is loaded from an address.
struct CreativeResource {
    ArtifactType Type = ArtifactType::Image;
    std::string Url;

    bool operator==(const CreativeResource&) const = default;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Orbisk
