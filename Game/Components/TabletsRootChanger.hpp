#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// Lays a screen out for tablets or for phones: some parts change their place, others show on one of them only.
class TabletsRootChanger final : public Component {
public:
    void TryChangeRoot();

    void Enabled() override { TryChangeRoot(); }
    static void Describe(MemberTable& table);

private:
    std::vector<Handle<Node>> _enabledObjectsOnPhone, _enabledObjectsOnTablet;
    std::vector<Handle<Node>> _changingObjects;
    Handle<Node> _phoneRoot, _tabletRoot; // of what changes its place
};

} // namespace Corvanne::Pimbrel
