#pragma once

#include "Engine/Input/Keys.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/ControlValue.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

enum class InputContent { Any, WholeNumber, DecimalNumber };
constexpr auto EnumTable(InputContent) { return Utilities::OwnNames<InputContent>(); }

// One line of text that the player types after tapping it. Return, Escape or a tap elsewhere ends the typing; Escape
// brings back the text from before. Control with C, X and V copies, cuts and pastes.
//
// A field with a Mark marks its whole text at the first tap, and whatever is typed next replaces it; a second tap or an
// arrow key takes the mark away.
class InputField : public Selectable {
public:
    ControlValue<std::string> Text;
    Handle<Label> Display;
    Handle<Node> Placeholder; // shown while there is no text
    Handle<Node> Mark;        // shown behind a marked text
    InputContent Content = InputContent::Any;
    int CharacterLimit = 0; // 0 is none

    bool IsTyping() const { return _typing; }
    void StartTyping();
    void EndTyping();
    // The typing has ended; the argument is the text.
    Subject<const std::string&>& EditEnded() { return _editEnded; }

    void Created() override;
    void Disabled() override;
    void LateUpdate() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnSelected() override;
    void OnDeselected() override;
    static void Describe(MemberTable& table);

private:
    std::string Correct(std::string text) const;
    void Type(const std::string& text);
    void TakeKey(Key key);
    bool TakeCommand(Key key);
    bool EraseMarked();
    void Erase(std::size_t from, std::size_t to);
    std::size_t Before(std::size_t place) const;
    std::size_t After(std::size_t place) const;
    void Show();

    Subject<const std::string&> _editEnded;
    Disposables _keys;
    std::string _textBefore;
    std::size_t _caret = 0; // in bytes
    bool _typing = false, _caretShown = false;
    bool _marked = false; // the whole text
    bool _isFirstTap = false;
};

} // namespace Corvanne
