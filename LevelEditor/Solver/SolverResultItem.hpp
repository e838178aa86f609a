#pragma once

#include "Engine/Render/Label.hpp"

namespace Corvanne::LevelEditor {

// A bar of a chart, for one number of moves. Where bars are too thin for it, the value is left out.
class SolverResultItem final : public Component {
public:
    void Setup(int step, int count);
    void Setup(int step, float count);
    // The bar of maxCount would be so high.
    void SetSize(int maxCount, float height);
    static void Describe(MemberTable& table);

private:
    void Setup(int step, float count, const std::string& text);

    Handle<Label> _stepsText, _countText;
    Handle<Node> _body;
    float _count = 0;
};

} // namespace Corvanne::LevelEditor
