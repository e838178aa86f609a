#pragma once

#include "Game/Board/Feats/FeatObject.hpp"

namespace Corvanne::Pimbrel {

// Ice in layers: a hit shakes it and takes a layer, the last one bursts. Whatever happens to it next cuts short what it
// is still showing.
class IceFeatObject final : public FeatObject {
public:
    void Initialize(const MergesCell& info, SkinType skin) override;
    // More layers than before mean an undo.
    Task<> UpdateCell(MergesCell info) override;
    Task<> ShowDestroyEffect() override;

    static void Describe(MemberTable& table);

private:
    // Answers whether it shook to the end.
    Task<bool> Shake(std::stop_token token);
    std::string StateName(std::string_view state) const;

    float _explosionTime = 0.5f; // seconds that the shards take
    Disposables _change;         // what is being shown
};

} // namespace Corvanne::Pimbrel
