#pragma once

#include "Core/UI/Panels/Popup.hpp"

namespace Corvanne {
class Label;
}

namespace Corvanne::Pimbrel {

class ScreenWatch;

// The speech bubble of the tutorials. It writes its text letter by letter, and makes way while something else has the
// screen.
class TutorialPanel final : public Core::Popup {
public:
    // The text is read as it stands. The tag is the bubble's middle; a mirrored tag turns the bubble's tail to the
    // right.
    void ShowPanel(std::string text, const Node& tag);
    void HidePanel() { Hide(); }

    void Update() override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _body, _picture;
    Handle<Label> _descriptionText;
    float _showingCharacterDelay = 0.025f; // seconds from one letter to the next
    double _writing = 0;                   // seconds since the first one
    Need<ScreenWatch> _screen{this};
    Need<Core::AudioService> _audio{this};
};

} // namespace Corvanne::Pimbrel
