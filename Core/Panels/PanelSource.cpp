/*
 * Provides a panel's node in two ways: a template path makes a new node each time, while a scene
 * panel lends the one that already stands there. For a scene panel Place must run before Unload,
 * since it records the parent to which Unload returns the node.
 */
#include "Core/Panels/PanelSource.hpp"

#include "Engine/Assets/Assets.hpp"

namespace Corvanne::Core {

TemplatePanelSource::TemplatePanelSource(const Utilities::AssetReference& reference)
    : _path(reference.RuntimeKey()), _fromCatalog(true)
{
}

TemplatePanelSource::TemplatePanelSource(Utilities::ResourceRef resource)
    : _path(std::move(resource.Path)), _fromCatalog(false)
{
}

std::string TemplatePanelSource::LocationName() const { return (_fromCatalog ? "(Catalog) " : "(Resources) ") + _path; }

// Only checks that the asset exists; the node is made in Instantiate. With the error code overload
// a failed file lookup counts as false instead of throwing.
bool TemplatePanelSource::Load()
{
    std::error_code ignored;
    if (Assets::Exists(_path) || std::filesystem::is_regular_file(_path, ignored)) // it may lie elsewhere
        return true;
    Log::Error(std::string(LoaderName()) + " error loading: there is no asset \"" + _path + "\"");
    return false;
}

std::shared_ptr<Node> TemplatePanelSource::Instantiate() { return Templates::Make(_path); }

void TemplatePanelSource::Place(const std::shared_ptr<Node>& node, Node* parent)
{
    if (parent)
        parent->AddChild(node);
    else
        World::Add(node);
}

ScenePanelSource::ScenePanelSource(Component& panel) : _instance(panel.GetNode()) { panel.GetNode().SetActive(false); }

std::string ScenePanelSource::LocationName() const { return "(Scene) " + (_instance ? _instance->Name : "null"); }

std::shared_ptr<Node> ScenePanelSource::Instantiate() { return _instance ? Share(*_instance) : nullptr; }

void ScenePanelSource::Place(const std::shared_ptr<Node>& node, Node* parent)
{
    // Read before the move, or Unload would take the new parent for the original one.
    _originalRoot = node->Parent();
    if (parent != node->Parent())
        node->SetParent(parent);
}

void ScenePanelSource::Unload()
{
    // A panel that had no parent at first stays where it was placed.
    if (_instance && _originalRoot && _instance->Parent() != _originalRoot)
        _instance->SetParent(_originalRoot);
}

} // namespace Corvanne::Core
