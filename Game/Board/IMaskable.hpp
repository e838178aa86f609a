#pragma once

namespace Corvanne::Pimbrel {

// A view that can be lifted above the darkening of a tutorial, by so many steps of the drawing order.
struct IMaskable {
    virtual ~IMaskable() = default;
    virtual int MaskOrder() const = 0; // 0 when it is not lifted
    virtual void ApplyMask(int order) = 0;
    virtual void ClearMask() = 0;
};

} // namespace Corvanne::Pimbrel
