#pragma once

namespace Corvanne {

// How many frames a second the program plays at most.
class FrameRate {
public:
    static constexpr int Default = 60;
    static int Target() { return _target; }
    static void SetTarget(int frames) { _target = frames; } // 0 and below mean the default

    static double ShortestFrame() { return 1.0 / (_target > 0 ? _target : Default); }

private:
    static inline int _target = Default;
};

} // namespace Corvanne
