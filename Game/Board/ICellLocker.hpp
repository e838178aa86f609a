#pragma once

namespace Corvanne::Pimbrel {

// Whether a tutorial lets the player touch only what it has lifted above its darkening. A game without tutorials binds
// none, and nothing is locked.
struct ICellLocker {
    virtual ~ICellLocker() = default;
    virtual bool IsLocked() const { return false; }
};

} // namespace Corvanne::Pimbrel
