#pragma once

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Label.hpp"

#include <vector>

namespace Corvanne::Utilities {

// Gives its texts one common size: the largest at which all of them fit.
class CoordinatedTextSizeFitter final : public Engine::Component {
public:
    // Measures once this frame's layout is done.
    Engine::Task<> CoordinateSizes();

    void Awake() override;
    static void Describe(Engine::MemberTable& table);

private:
    std::vector<Engine::Handle<Engine::Label>> _textList;
};

} // namespace Corvanne::Utilities
