#pragma once

#include "Engine/Math/Vector.hpp"

namespace Corvanne {

// How the device is moved, in units of standard gravity. A computer rests on its desk; a test may shake it.
class Accelerometer {
public:
    static Vector3 Acceleration() { return _acceleration; }
    static void Put(Vector3 acceleration) { _acceleration = acceleration; }

private:
    static inline Vector3 _acceleration{0, 0, -1};
};

} // namespace Corvanne
