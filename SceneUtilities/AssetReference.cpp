#include "SceneUtilities/AssetReference.hpp"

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
    pieces.resize(2);
    return {pieces[0], pieces[1]};
}

AssetReference CreateAssetReference(std::string_view guid, std::string_view subObjectName)
{
    return guid.empty() ? AssetReference() : AssetReference{std::string(guid), std::string(subObjectName)};
}

} // namespace Corvanne::Utilities
