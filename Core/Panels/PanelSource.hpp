#pragma once

#include "SceneUtilities/AssetReference.hpp"

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Templates.hpp"

#include <memory>
#include <string>

namespace Corvanne::Core {

// Where a loader gets its panel from.
class PanelSource {
public:
    virtual ~PanelSource() = default;
    virtual const char* LoaderName() const = 0;
    virtual std::string LocationName() const = 0; // for messages
    virtual bool InjectionRequired() const { return true; }
    virtual bool Load() = 0; // false after logging why not
    // The panel's node under the parent, injected by the caller before it comes alive.
    virtual std::shared_ptr<Node> Instantiate() = 0;
    virtual void Place(const std::shared_ptr<Node>& node, Node* parent) = 0;
    virtual void Destroy(Node& node) { node.Destroy(); }
    virtual void Unload() {}
};

// A template of the asset catalogue, or of the built-in resources.
class TemplatePanelSource final : public PanelSource {
public:
    explicit TemplatePanelSource(const Utilities::AssetReference& reference);
    explicit TemplatePanelSource(Utilities::ResourceRef resource);

    const char* LoaderName() const override
    {
        return _fromCatalog ? "PanelLoaderFromCatalog" : "PanelLoaderFromResources";
    }
    std::string LocationName() const override;
    bool Load() override;
    std::shared_ptr<Node> Instantiate() override;
    void Place(const std::shared_ptr<Node>& node, Node* parent) override;

private:
    std::string _path;
    bool _fromCatalog;
};

// A panel that stands in a scene. It is only activated, deactivated and moved, never made or destroyed.
class ScenePanelSource final : public PanelSource {
public:
    explicit ScenePanelSource(Component& panel);

    const char* LoaderName() const override { return "PanelLoaderFromScene"; }
    std::string LocationName() const override;
    bool InjectionRequired() const override { return false; }
    bool Load() override { return static_cast<bool>(_instance); }
    std::shared_ptr<Node> Instantiate() override;
    void Place(const std::shared_ptr<Node>& node, Node* parent) override;
    void Destroy(Node& node) override { node.SetActive(false); }
    void Unload() override;

private:
    Handle<Node> _instance;
    Handle<Node> _originalRoot;
};

} // namespace Corvanne::Core
