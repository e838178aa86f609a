// What a container does for the objects that are bound in it, beyond injecting them.
#pragma once

namespace Corvanne {

// Called once, after every object of the container has been injected, in binding order.
struct IInitializable {
    virtual void Initialize() = 0;
    virtual ~IInitializable() = default;
};

// Called once when the container ends, newest binding first.
struct IDisposable {
    virtual void Dispose() = 0;
    virtual ~IDisposable() = default;
};

// Called in every frame's update, in binding order.
struct ITickable {
    virtual void Tick() = 0;
    virtual ~ITickable() = default;
};

// Called in every frame's late update, in binding order.
struct ILateTickable {
    virtual void LateTick() = 0;
    virtual ~ILateTickable() = default;
};

// Called in every pass of the debug windows.
struct IGuiRenderable {
    virtual void GuiRender() = 0;
    virtual ~IGuiRenderable() = default;
};

} // namespace Corvanne
