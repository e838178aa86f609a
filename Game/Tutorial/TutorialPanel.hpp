#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne {
class Label;
}

namespace Corvanne::Pimbrel {

class ScreenWatch;
class TutorialConfig;

// The speech bubble of the tutorials. It writes one text after the other, letter by letter, and makes way while
// something else has the screen. The next text comes with a tap, or after a while.
class TutorialPanel final : public Core::Popup {
public:
    // When the tutorial may go on: at once, with the last text for a player who has tapped or waited, or only after a
    // tap on the last text.
    enum class AutoCompleteType { Instant, Delayed, Finished };

    Property<bool> Complete; // the tutorial may go on

    // The texts are read as they stand. The tag is the bubble's middle; a mirrored tag turns the bubble's tail to the
    // right, and a tag without width takes it away.
    void ShowPanel(std::vector<std::string> texts, AutoCompleteType autoComplete, Node& tag);
    // Other texts in the same bubble.
    void UpdatePanel(std::vector<std::string> texts, AutoCompleteType autoComplete);
    void HidePanel() { Hide(); }

    void Update() override;
    static void Describe(MemberTable& table);

private:
    void FollowTag();
    void ChangeDescription(std::size_t index); // the text before fades out
    void Write();
    void SkipDescription();
    bool IsLast() const { return _index + 1 == _texts.size(); }
    bool CanHit() const;

    Handle<Node> _tag; // stands where the bubble belongs
    Handle<Node> _body, _picture;
    Handle<Label> _descriptionText;
    float _descriptionChangeTime = 0.35f;  // seconds of a fade
    float _showingCharacterDelay = 0.025f; // seconds from one letter to the next

    std::vector<std::string> _texts;
    std::size_t _index = 0;
    AutoCompleteType _autoComplete = AutoCompleteType::Instant;
    double _fadingOut = 0; // seconds left
    double _writing = 0;   // seconds since the first letter
    double _reading = 0;   // seconds since the last one

    Need<ScreenWatch> _screen{this};
    Need<TutorialConfig> _config{this};
    Need<Core::AudioService> _audio{this};
};

} // namespace Corvanne::Pimbrel
