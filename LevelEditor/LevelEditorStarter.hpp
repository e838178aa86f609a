#pragma once

#include "Core/App/Bootstrap/SceneContext.hpp"

namespace Corvanne::LevelEditor {

// Starts the editor's scene: composes it, then opens the first pack.
class LevelEditorStarter final : public Component {
public:
    void Started() override;
    static void Describe(MemberTable&) {}
};

} // namespace Corvanne::LevelEditor
