/*
 * Holds default template paths for the panels that spawn their buttons and entries. The root node
 * of a template has to satisfy the panel's Require call: the one in FeatSelectableButton, for
 * example, must provide a FeatSelectableButton component.
 */
#pragma once

#include "Engine/Object.hpp"

#include <string>

namespace Corvanne::LevelEditor {

// The templates from which panels make their buttons and entries.
struct LevelEditorButtonsConfig final : Object {
    std::string RewardDropElement = "Templates/Editor/RewardDropElement.json";
    std::string LocalDropElement = "Templates/Editor/LocalDropElement.json";
    std::string SkinSettingsElement = "Templates/Editor/SkinSettingsElement.json";
    std::string RandomSkinElement = "Templates/Editor/RandomSkinElement.json";
    std::string FeatSelectableButton = "Templates/Editor/FeatButton.json";
    std::string SkinSelectableButton = "Templates/Editor/SkinButton.json";
    std::string ObstacleSelectableButton = "Templates/Editor/ObstacleButton.json";
};

} // namespace Corvanne::LevelEditor
