#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Scene/Node.hpp"
#include "Engine/Scene/Templates.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne::Core {

// The root of the scene that a component stands in.
Node& SceneRoot(const Component& component);

// Gives a scene its container. It stands at the scene's root and starts when it is told to: installers bind, everything
// in the scene is injected, the bound objects are initialised, and only then the scene comes alive. The container ends
// with the scene, after all its nodes.
class SceneContext final : public Component {
public:
    using Install = std::function<void(Container&)>;

    // What comes alive; the whole scene unless the data names a part of it. That part is inactive until then.
    Handle<Node> Content;

    // The last bindings come after those of the installers beside this context.
    Container& Run(std::shared_ptr<Container> parent, const std::vector<Install>& last = {});

    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    std::shared_ptr<Container> _container;
};

} // namespace Corvanne::Core
