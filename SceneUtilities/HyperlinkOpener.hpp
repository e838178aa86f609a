#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>

namespace Corvanne::Utilities {

// Makes the links of its node's text answer to taps, even to those that miss by a little.
class HyperlinkOpener final : public Component, public IPointerClick {
public:
    bool AlwaysOpenURL = false; // the link's id is the address of a page or a mail, which is opened as well

    const Subject<const std::string&>& OnLinkClicked() const { return _linkClicked; }

    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    std::string LinkUnderPointer() const;
    Subject<const std::string&> _linkClicked;
};

} // namespace Corvanne::Utilities
