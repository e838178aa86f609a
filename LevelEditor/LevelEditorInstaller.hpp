#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Render/Camera.hpp"

namespace Corvanne::LevelEditor {

// Binds the editing side of the editor: rules of its own, the grid, the panels, the level list, validation and the
// solver. The order of binding is the order in which they start.
class LevelEditorInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<Camera> _camera;
};

} // namespace Corvanne::LevelEditor
