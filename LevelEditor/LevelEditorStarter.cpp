/*
 * Run has to come first: it returns the container from which the panel is resolved.
 */
#include "LevelEditor/LevelEditorStarter.hpp"

#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LevelEditorStarter);

void LevelEditorStarter::Started()
{
    auto& container = Require<Core::SceneContext>().Run(nullptr);
    container.Resolve<LevelsPanel>().OpenLevels();
}

} // namespace Corvanne::LevelEditor
