#pragma once

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Label.hpp"

#include <vector>

namespace Corvanne::Utilities {

// Gives its texts one common size: the largest at which all of them fit.
class CoordinatedTextSizeFitter final : public Component {
public:
    // Measures once this frame's layout is done.
    Task<> CoordinateSizes();

    void Awake() override;
    static void Describe(MemberTable& table);

private:
    std::vector<Handle<Label>> _textList;
};

} // namespace Corvanne::Utilities
