#pragma once

#include "Engine/Math/Vector.hpp"
#include "Utilities/EnumTable.hpp"
#include "Utilities/MemberTable.hpp"

#include <string>

namespace Corvanne::Pimbrel {

enum class HintContentType { Text, Image };
constexpr auto EnumTable(HintContentType) { return Utilities::OwnNames<HintContentType>(); }

// A point as remote values write it.
struct Vector2Wrapper {
    float X = 0, Y = 0;
    Vector2 Vector() const { return {X, Y}; }
    bool IsZero() const { return X == 0 && Y == 0; }
    static void Describe(Utilities::MemberTable& table);
};

// What a bubble says, and when. Times are seconds.
struct BubbleHintModel {
    HintContentType ContentType = HintContentType::Text;
    std::string Text;          // a key of the texts, or the text itself
    std::string SpriteGUID;    // the picture's path
    Vector2Wrapper Offset;     // of the pointer
    Vector2Wrapper SpriteSize; // zero for the picture's own
    bool IsTapable = true;
    float ShowTimeout = 3;  // without a touch, before the first time
    float ShowTimeStep = 3; // and before each further one
    float MinShowTime = 1;  // from then on a tap closes it
    float MaxShowTime = 3;
    int ShowLimit = 3;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel
