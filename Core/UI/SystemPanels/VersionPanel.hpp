#pragma once

#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

// The version label, whose button opens the debug menu.
class VersionPanel final : public Engine::Component {
public:
    Engine::Button& OpenDebug() const { return *_openDebug; }
    static void Describe(Engine::MemberTable& table);

private:
    Engine::Handle<Engine::Button> _openDebug;
};

} // namespace Corvanne::Core
