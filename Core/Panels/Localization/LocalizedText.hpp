#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

class StringTableLocalizer;

// Gives the label beside it the text of a key, as soon as the screen has been injected. In a bundle with texts of its
// own (BundleLocalization) those come first.
class LocalizedText final : public Component {
public:
    std::string Key;

    void Construct() override;
    static void Describe(MemberTable& table);

private:
    Need<StringTableLocalizer> _localizer{this};
};

} // namespace Corvanne::Core
