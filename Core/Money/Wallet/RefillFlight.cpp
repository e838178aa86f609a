/*
 * Splits a gain among at most six icons and moves them until they are gone. Start makes the icons,
 * and each call of Move advances them. Value falls as they arrive, so it is what the counter still
 * lacks.
 */
#include "Core/Money/Wallet/RefillFlight.hpp"

#include <numbers>

namespace Corvanne::Core {

namespace {

constexpr int MostIcons = 6;
constexpr float Interval = 0.07f; // seconds between two icons
constexpr float Spread = 130;     // how far they spring from the middle

} // namespace

void RefillFlight::Start(const std::function<RefillObject&()>& makeIcon)
{
    auto start = Preview ? Preview->GetNode().LocalPosition().Flat() : Vector2();
    int count = std::min(Value, MostIcons);
    for (int i = 0; i < count; ++i) {
        // Spaces the icons evenly in a ring, the same on both sides: two icons get the angles π
        // and 2π, left and right.
        auto angle = std::numbers::pi_v<float> * (0.5f + (1 + 2.f * static_cast<float>(i)) / static_cast<float>(count));
        auto aside = count > 1 ? Vector2{std::cos(angle), std::sin(angle)} * Spread : Vector2();
        auto& icon = makeIcon();
        // The first icons take the remainder, so the sum is exact: 8 among 6 gives 2, 2, 1, 1, 1,
        // 1.
        icon.CountValue = Value / count + (i < Value % count ? 1 : 0);
        icon.Order = i;
        // A negative time makes an icon wait: the third begins 0.14 seconds after the first.
        _icons.push_back({icon, -Interval * static_cast<float>(i), {start, start + aside}});
    }
    if (Preview)
        Preview->GetNode().Destroy();
}

bool RefillFlight::Move(float seconds, Vector2 finish, const std::function<void(RefillObject&)>& arrive)
{
    bool isAnyLeft = false;
    for (auto& flying : _icons) {
        if (!flying.icon)
            continue;
        flying.seconds += seconds;
        flying.way.Finish = finish;
        flying.icon->MoveTo(flying.seconds, flying.way);
        if (!flying.hasArrived && flying.seconds >= flying.icon->ArrivalTime()) {
            flying.hasArrived = true;
            // Taken off before the call, so that code run by arrive doesn't find this icon's worth
            // still on its way.
            Value -= flying.icon->CountValue;
            arrive(*flying.icon);
        }
        // Checked again, because arrive may have destroyed the icon.
        if (flying.icon && flying.seconds >= flying.icon->EndTime())
            flying.icon->GetNode().Destroy();
        isAnyLeft |= flying.icon != nullptr;
    }
    return isAnyLeft;
}

RefillObject* RefillFlight::Icon() const
{
    if (Preview)
        return Preview;
    auto found = std::ranges::find_if(_icons, [](auto& flying) { return bool(flying.icon); });
    return found == _icons.end() ? nullptr : found->icon.Get();
}

void RefillFlight::DestroyIcons()
{
    while (auto icon = Icon())
        icon->GetNode().Destroy();
}

} // namespace Corvanne::Core
