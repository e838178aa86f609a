#include "Game/Board/BoardItem.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/ViewPool.hpp"

namespace Corvanne::Pimbrel {

namespace {
constexpr auto atRest = "complete"; // every state that plays once leads there
constexpr float longestState = 5;   // seconds; no state of a board item is that long
} // namespace

void BoardItem::Initialize(const MergesCell& info, SkinType)
{
    _info = info;
    _isInitialized = true;
}

void BoardItem::Return()
{
    _isInitialized = false;
    DecSortingOrder();
    Dispose();
    if (_pool)
        _pool->Return(GetNode());
    else
        GetNode().Destroy();
    _untilReturned.Clear(); // whoever was waiting goes on here, and finds every handle empty
}

Task<> BoardItem::UpdateCell(MergesCell info)
{
    _info = info;
    return FinishedTask();
}

void BoardItem::PlayAtOnce(Animator& animator, const std::string& state)
{
    animator.Play(state);
    animator.Evaluate(0); // so that nobody still finds it in the old state
}

void BoardItem::PlayState(Animator& animator, const std::string& state)
{
    if (animator.IsIn(atRest))
        PlayAtOnce(animator, state);
    else
        animator.CrossFade(state, 0.1f);
}

Task<> BoardItem::WaitComplete(Handle<Animator> animator)
{
    auto token = Token();
    for (float passed = 0; co_await TryNextFrame(token); passed += Time::Delta()) {
        if (!animator || !animator->IsActiveAndEnabled() || animator->IsIn(atRest))
            co_return;
        if (passed > longestState) {
            Log::Error(animator->Place() + " stays in the state " + animator->CurrentState() +
                       " and never comes to \"" + atRest + "\"");
            co_return;
        }
    }
}

void BoardItem::Raise(bool raised)
{
    if (std::exchange(_isRaised, raised) != raised)
        AddOrder(raised ? SelectedAdditionalOrder : -SelectedAdditionalOrder);
}

void BoardItem::AddOrder(int order)
{
    if (_order)
        _order->SortingOrder += order;
}

void BoardItem::Describe(MemberTable& table)
{
    table.Member("Root", &BoardItem::_root).Required();
    table.Member("Order", &BoardItem::_order);
}

} // namespace Corvanne::Pimbrel
