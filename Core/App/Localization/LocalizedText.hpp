#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Gives the label beside it the text of a key, as soon as the screen has been injected.
class LocalizedText final : public Component {
public:
    std::string Key;

    void Construct() override;
    static void Describe(MemberTable& table);

private:
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
