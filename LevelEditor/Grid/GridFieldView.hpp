#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Templates.hpp"
#include "LevelEditor/Grid/GridSettings.hpp"

namespace Corvanne::LevelEditor {

// The part of the screen in which the grid lies. Its cells are as large as there is room for.
class GridFieldView final : public Component {
public:
    // The middle of a cell, from the middle of the view.
    Vector2 GetCellPosition(Coord coord) const;
    float Pitch() const;
    template <class T>
    T& InstantiateObject(const std::string& templatePath, Coord coord, Node& parent)
    {
        auto& node = Templates::Spawn(templatePath, &parent, _container);
        PlaceObject(node, coord);
        return node.Require<T>();
    }
    void PlaceObject(Node& node, Coord coord) const;
    void ShowGridInfo();

    Node& Fields() const { return *_fields; }
    Node& Cells() const { return *_cells; }
    static void Describe(MemberTable& table);

private:
    float _offset = 75; // the largest pitch
    Handle<Label> _gridInfo;
    Handle<Node> _fields, _cells;
    Need<GridSettings> _gridSettings{this};
    Need<Container> _container{this};
};

} // namespace Corvanne::LevelEditor
