#pragma once

#include "Engine/Render/DrawList.hpp"

namespace Corvanne {

// Remembers what a frame shows, to tell where the next one looks different.
class ScreenChanges {
public:
    // The smallest part of the screen with all that is new, gone or elsewhere; empty if nothing is.
    DrawList::Clip Find(std::vector<DrawList::Shape> shapes, const DrawList::Clip& screen);

private:
    std::vector<DrawList::Shape> _last;
    DrawList::Clip _screen;
};

} // namespace Corvanne
