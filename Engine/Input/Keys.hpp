#pragma once

namespace Corvanne {

// Keys by the code of the character that they stand for; others have codes of the window system. The phone's Back key
// is Escape.
enum class Key : int {
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Back = 27,
    Space = 32,
    Delete = 127,
    F8 = 0x40000041,
    Home = 0x4000004A,
    End = 0x4000004D,
    Right = 0x4000004F,
    Left = 0x40000050,
    Down = 0x40000051,
    Up = 0x40000052,
    LeftControl = 0x400000E0,
    RightControl = 0x400000E4,
};

} // namespace Corvanne
