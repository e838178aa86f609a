#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Scene/Node.hpp"
#include "Engine/Scene/Templates.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne::Core {

// The root of the scene that a component stands in.
Engine::Node& SceneRoot(const Engine::Component& component);

// Gives a scene its container. It stands at the scene's root and starts when it is told to: installers bind, everything
// in the scene is injected, the bound objects are initialised, and only then the scene comes alive. The container ends
// with the scene, after all its nodes.
class SceneContext final : public Engine::Component {
public:
    using Install = std::function<void(Engine::Container&)>;

    // What comes alive; the whole scene unless the data names a part of it. That part is inactive until then.
    Engine::Handle<Engine::Node> Content;

    // The last bindings come after those of the installers beside this context.
    Engine::Container& Run(std::shared_ptr<Engine::Container> parent, const std::vector<Install>& last = {});

    void Destroyed() override;
    static void Describe(Engine::MemberTable& table);

private:
    std::shared_ptr<Engine::Container> _container;
};

} // namespace Corvanne::Core
