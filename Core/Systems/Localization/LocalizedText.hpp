#pragma once

#include "Core/Systems/Localization/ILocalizer.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Gives the label beside it the text of a key, as soon as the screen has been injected.
class LocalizedText final : public Engine::Component {
public:
    std::string Key;

    void Construct(ILocalizer& localizer);
    static void Describe(Engine::MemberTable& table);
};

} // namespace Corvanne::Core
