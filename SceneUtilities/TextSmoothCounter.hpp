#pragma once

#include "Engine/Render/Label.hpp"

#include <cstdint>
#include <string>

namespace Corvanne::Utilities {

// A number that counts to its new value, fast at first.
class TextSmoothCounter final : public Component {
public:
    Label& Text() const { return Require<Label>(); }
    void SetValue(std::uint64_t value);
    void SetValueForce(std::uint64_t value); // shown at once

    void Awake() override;
    void Update() override;
    static void Describe(MemberTable& table);

private:
    void Show(std::string number);

    std::string _textFormat = "{0}"; // {0} stands for the number
    float _lerpTime = 1;             // seconds to a new value
    std::uint64_t _visualValue = 0;
    std::uint64_t _targetValue = 0;
    double _setTime = 0;
};

} // namespace Corvanne::Utilities
