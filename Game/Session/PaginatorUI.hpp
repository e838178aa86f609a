#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/Toggle.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// One dot for one board of the order.
class PaginatorItemUI final : public Component {
public:
    enum class State { InProgress, Complete, NotStarted };
    void SetState(State state);

    static void Describe(MemberTable& table);

private:
    Handle<Toggle> _toggle; // on for a won board
    Handle<Image> _dot;
    Color _inProgressColor, _notFinishedColor;
};

// The row of dots that shows how far the order has come.
class PaginatorUI final : public Component {
public:
    // Shows as many dots as the order has boards.
    void SetCount(int count);
    // The number of the present board, from 1, and whether it is won.
    void SetProgress(int number, bool isComplete);

    static void Describe(MemberTable& table);

private:
    std::vector<Handle<PaginatorItemUI>> _items;
};

} // namespace Corvanne::Pimbrel
