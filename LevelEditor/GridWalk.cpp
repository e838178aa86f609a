// The target "grid X,Y" of written walks: a cell of the editor's grid.
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "LevelEditor/Grid/GridFieldView.hpp"

namespace Corvanne::LevelEditor {

// The variable exists for the sake of its initializer, which registers the target while static
// objects are set up.
[[maybe_unused]] static const bool isKnown = [] {
    Walkthrough::AddTarget("grid", [](const Walkthrough::Words& words) -> std::optional<Vector2> {
        Coord at;
        auto view = World::FindComponent<GridFieldView>();
        // Both numbers must be read: "3,4" gives 2, while "3" gives 1 and is refused.
        if (words.size() != 2 || std::sscanf(words[1].c_str(), "%d,%d", &at.X, &at.Y) != 2)
            throw std::runtime_error("expected: grid X,Y");
        if (!view)
            throw std::runtime_error("there is no grid");
        // Cell positions count from the centre of the view's rectangle, so the centre is added
        // before the step into world space.
        auto world =
            view->GetNode().WorldMatrix().Apply(view->GetNode().LocalRect().Center() + view->GetCellPosition(at));
        return Camera::For(view->GetNode())->WorldToScreen({world, 0});
    });
    return true;
}();

} // namespace Corvanne::LevelEditor
