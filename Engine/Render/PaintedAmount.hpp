#pragma once

namespace Corvanne {

// What there was to draw so far: the shapes, and the pixels that each of them covers on the screen.
struct PaintedAmount {
    double Shapes = 0, Pixels = 0;

    static PaintedAmount& Total()
    {
        static PaintedAmount total;
        return total;
    }
};

} // namespace Corvanne
