// The buttons of the palettes. Each shows the picture of what it paints.
#pragma once

#include "LevelEditor/Panels/SelectableButton.hpp"

#include "Engine/Container/Need.hpp"

namespace Corvanne::LevelEditor {

// How a click on the grid paints.
enum class ToolsType { Selection, Empty, Void, AdditionalCell };

class ToolSelectableButton final : public SelectableButton<ToolsType> {};

class FeatSelectableButton final : public SelectableButton<FeatType> {
public:
    void SetGraphics() override { _icon->Sprite = _icons->GetFeatIcon(Type); }

private:
    Need<IconsConfig> _icons{this};
};

class ObstacleSelectableButton final : public SelectableButton<CellType> {
public:
    void SetGraphics() override { _icon->Sprite = _icons->GetObstacleIcon(Type); }

private:
    Need<IconsConfig> _icons{this};
};

class SkinSelectableButton final : public SelectableButton<SkinType> {
public:
    void SetGraphics() override { _icon->Sprite = _icons->GetSkinIcon(Type); }

private:
    Need<IconsConfig> _icons{this};
};

} // namespace Corvanne::LevelEditor
