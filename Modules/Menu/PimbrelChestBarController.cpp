#include "Modules/Menu/PimbrelChestBarController.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Pimbrel {

namespace {

constexpr int BoardsOfOrder = 3;

} // namespace

SCENE_COMPONENT(PimbrelChestBarController);

void PimbrelChestBarController::Describe(MemberTable& table) { ProgressChestController::Describe(table); }

// The bar rests on whole orders, and runs to the next one within the order's last point.
void PimbrelChestBarController::SetValue(float value, int capacity)
{
    int orders = capacity / BoardsOfOrder;
    int done = static_cast<int>(value) / BoardsOfOrder;
    _counter->Text = fmt::format("{}/{}", done, orders);
    if (!_progress || orders == 0)
        return;
    auto reached = std::ceil(value);
    bool isLastPoint = static_cast<int>(reached) % BoardsOfOrder == 0;
    float shown = isLastPoint ? reached - (reached - value) * BoardsOfOrder : static_cast<float>(done * BoardsOfOrder);
    _progress->Show(shown / static_cast<float>(orders * BoardsOfOrder));
}

} // namespace Corvanne::Pimbrel
