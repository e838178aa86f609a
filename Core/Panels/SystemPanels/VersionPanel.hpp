#pragma once

#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

// The version label, whose button opens the debug menu.
class VersionPanel final : public Component {
public:
    Button& OpenDebug() const { return *_openDebug; }
    static void Describe(MemberTable& table);

private:
    Handle<Button> _openDebug;
};

} // namespace Corvanne::Core
