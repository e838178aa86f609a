#pragma once

#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::LevelEditor {

class SolverResultPanel;

// The button of a winning line. It says how many moves the line has.
class SolverRunItem final : public Component {
public:
    void Show(int run, int moves, bool isSelected);
    void Press() const;

    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Image> _buttonImage;
    Handle<Label> _iterationText;
    Handle<Button> _button;
    Color _selectedColor, _normalColor;
    int _run = 0; // its place among all lines
    Need<SolverResultPanel> _panel{this};
};

// A row of such buttons, as only those in sight exist.
class SolverRunsRow final : public Core::RecycledListItem {
public:
    std::vector<SolverRunItem*> Items() const { return GetNode().GetAllInChildren<SolverRunItem>(true); }
    static void Describe(MemberTable& table) { RecycledListItem::Describe(table); }
};

} // namespace Corvanne::LevelEditor
