#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Scene/Node.hpp"

#include <limits>

namespace Corvanne::Pimbrel {

// Two numbers that clips move, told to whoever wants to follow them.
class AnimationValueHelper final : public Component {
public:
    const Subject<int>& IntValueChanged() const { return _intValueChanged; }
    const Subject<float>& FloatValueChanged() const { return _floatValueChanged; }

    int IntValue() const { return _intValue; }
    float FloatValue() const { return _floatValue; }
    // Told at once, even when the value is the same as before.
    void ChangeIntValue(int value);
    void ChangeFloatValue(float value);

    void Update() override;
    static void Describe(MemberTable& table);

private:
    Subject<int> _intValueChanged;
    Subject<float> _floatValueChanged;

    int _intValue = 0;
    float _floatValue = 0;
    // What was told last; the first frame tells both.
    int _prevIntValue = std::numeric_limits<int>::min();
    float _prevFloatValue = std::numeric_limits<float>::lowest();
};

} // namespace Corvanne::Pimbrel
