/*
 * Starts a scene in a fixed sequence: Run climbs to the scene's root, lets the installers bind,
 * applies the caller's extra bindings, adds SceneInjector, builds the container and activates the
 * content. Destroyed disposes of that same container.
 */
#include "Core/App/Bootstrap/SceneContext.hpp"

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SceneContext);

namespace {

// Injects a scene's components when its turn comes. Bound last, so that they find everything else ready.
class SceneInjector final : public Object {
public:
    explicit SceneInjector(Node& scene) : _scene(scene) {}
    void Construct() override
    {
        if (_scene)
            _scene->InjectAll(*_container);
    }

private:
    Handle<Node> _scene;
    Need<Container> _container{this};
};

} // namespace

Node& SceneRoot(const Component& component)
{
    auto node = &component.GetNode();
    // A node without a parent is its own root, so the loop may not run at all.
    while (node->Parent())
        node = node->Parent();
    return *node;
}

void SceneContext::Describe(MemberTable& table) { table.Member("Content", &SceneContext::Content); }

Container& SceneContext::Run(std::shared_ptr<Container> parent, const std::vector<Install>& last)
{
    auto& scene = SceneRoot(*this);
    _container = Container::Create(std::move(parent));
    for (auto& component : GetNode().Components())
        if (auto installer = dynamic_cast<Installer*>(component.get()))
            installer->InstallBindings(*_container);
    for (auto& install : last)
        install(*_container);
    _container->Bind<SceneInjector>(scene);
    _container->Build();
    (Content ? *Content : scene).SetActive(true);
    // The context keeps the ownership; callers get a reference that they must not use after
    // Destroyed.
    return *_container;
}

void SceneContext::Destroyed()
{
    // Still null if the scene goes away before Run was called.
    if (_container)
        _container->Dispose();
}

} // namespace Corvanne::Core
