#pragma once

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Label.hpp"

#include <string>

namespace Corvanne::Core {

// Gives all texts of one named group the same size: that of the one with the least room.
class TextsGroupsElement final : public Component {
public:
    Label& Text() const { return Require<Label>(); }
    const std::string& GroupName() const { return _groupName; }

    void Enabled() override;
    void Started() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    Task<> Resize();
    std::string _groupName;
};

} // namespace Corvanne::Core
