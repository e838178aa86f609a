#pragma once

#include "Utilities/Scene/HyperlinkOpener.hpp"

namespace Corvanne::Utilities {

// A button behind a text that hands its taps on to the text's links.
class HyperlinkBackButton final : public Engine::Component {
public:
    void Awake() override;
    static void Describe(Engine::MemberTable& table);

private:
    Engine::Handle<HyperlinkOpener> _hyperlinkOpener;
};

} // namespace Corvanne::Utilities
