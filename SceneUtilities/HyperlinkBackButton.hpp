#pragma once

#include "SceneUtilities/HyperlinkOpener.hpp"

namespace Corvanne::Utilities {

// A button behind a text that hands its taps on to the text's links.
class HyperlinkBackButton final : public Component {
public:
    void Awake() override;
    static void Describe(MemberTable& table);

private:
    Handle<HyperlinkOpener> _hyperlinkOpener;
};

} // namespace Corvanne::Utilities
