/*
 * Edits a line of UTF-8 text from key and text events, with a caret counted in bytes and a mark
 * that covers either the whole text or nothing. Selection leads to StartTyping, which subscribes
 * to the events; Type and TakeKey then change Text, whose bound rule, Correct, filters each new
 * value before it is shown. EndTyping drops the subscriptions and publishes the final text. Show
 * draws the state, and LateUpdate calls it when the caret has to blink.
 */
#include "Engine/Widgets/InputField.hpp"

#include "Engine/Application.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Time.hpp"

namespace Corvanne {

SCENE_COMPONENT(InputField);

namespace {

constexpr double blinkSeconds = 0.5;

// In UTF-8 the bytes after the first of a character have the form 10xxxxxx; any other byte starts
// one.
bool StartsCharacter(char byte) { return (byte & 0xc0) != 0x80; }

// Only what makes the text a number, so far as it is typed.
std::string Digits(const std::string& text, bool decimal)
{
    // A minus counts only in front and a point only once: "-1.2.3" becomes "-1.23", or "-123"
    // without decimals.
    std::string digits;
    for (char c : text)
        if ((c >= '0' && c <= '9') || (c == '-' && digits.empty()) ||
            (decimal && c == '.' && digits.find('.') == std::string::npos))
            digits += c;
    return digits;
}

} // namespace

void InputField::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("Text", &InputField::Text);
    table.Member("Display", &InputField::Display).Required();
    table.Member("Placeholder", &InputField::Placeholder);
    table.Member("Mark", &InputField::Mark);
    table.Member("Content", &InputField::Content);
    table.Member("CharacterLimit", &InputField::CharacterLimit);
}

void InputField::Created()
{
    Selectable::Created();
    Text.Bind([this](std::string text) { return Correct(std::move(text)); }, [this](bool) { Show(); });
    // Runs a text from the scene data through Correct, without telling anyone.
    Text.SetSilently(Text);
    Show();
}

void InputField::Disabled()
{
    EndTyping();
    Selectable::Disabled();
}

std::string InputField::Correct(std::string text) const
{
    if (Content != InputContent::Any)
        text = Digits(text, Content == InputContent::DecimalNumber);
    // The cast matters where char is signed: bytes of characters beyond ASCII would be negative
    // there and be erased as control characters.
    std::erase_if(text, [](char c) { return static_cast<unsigned char>(c) < ' '; });
    if (CharacterLimit > 0) {
        int count = 0;
        // Counts characters, not bytes, and cuts where the first one too many starts, so none is
        // split. Shortening the text to that place also ends the loop.
        for (std::size_t i = 0; i < text.size(); ++i)
            if (StartsCharacter(text[i]) && ++count > CharacterLimit)
                text.resize(i);
    }
    return text;
}

// ---- Typing

void InputField::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    // The first tap selected the field just before.
    if (event.Button != PointerButton::Left || std::exchange(_isFirstTap, false))
        return;
    _marked = false;
    Show();
}

void InputField::OnSelected()
{
    Selectable::OnSelected();
    StartTyping();
}

void InputField::OnDeselected()
{
    Selectable::OnDeselected();
    EndTyping();
}

void InputField::StartTyping()
{
    if (_typing || !IsInteractable())
        return;
    // Set before Select below, so that a selection that comes back through OnSelected stops at the
    // check above.
    _typing = _isFirstTap = true;
    _textBefore = Text;
    _caret = _textBefore.size();
    // The old text starts out marked, so that the first input replaces it.
    _marked = Mark && !_textBefore.empty();
    _keys += EventSystem::TextEntered().Subscribe([this](const std::string& text) { Type(text); });
    _keys += EventSystem::KeyDown().Subscribe([this](Key key) { TakeKey(key); });
    EventSystem::Select(&GetNode());
    Show();
}

void InputField::EndTyping()
{
    // Return, Back, losing the selection and being disabled can overlap; only the first ends the
    // typing and publishes.
    if (!std::exchange(_typing, false))
        return;
    _keys.Clear();
    _marked = false;
    if (EventSystem::Selected() == &GetNode())
        EventSystem::Select(nullptr);
    Show();
    _editEnded.Publish(std::string(Text.Value()));
}

void InputField::Type(const std::string& text)
{
    // Some keys send a control character, which writes nothing.
    if (text.empty() || static_cast<unsigned char>(text.front()) < ' ')
        return;
    std::string whole = std::exchange(_marked, false) ? "" : Text.Value();
    _caret = std::min(_caret, whole.size());
    // The caret is found again by its distance from the end. With "abcd" and the caret at 2,
    // typing "x" gives 5 - 2 = 3; if Correct refuses it, 4 - 2 leaves it at 2.
    auto behind = whole.size() - _caret;
    whole.insert(_caret, text);
    Text = whole;
    // What was refused or cut off moves the caret no further.
    _caret = Text->size() - std::min(behind, Text->size());
    Show();
}

void InputField::Erase(std::size_t from, std::size_t to)
{
    std::string whole = Text;
    whole.erase(from, to - from);
    // Moved before Text is assigned, as the assignment already calls Show, which draws the caret.
    _caret = from;
    Text = whole;
}

std::size_t InputField::Before(std::size_t place) const
{
    // Steps back over the later bytes of a character to its first, and stays at 0 at the start.
    while (place > 0 && !StartsCharacter((*Text)[--place]))
        ;
    return place;
}

std::size_t InputField::After(std::size_t place) const
{
    // Steps forward to the next first byte or the end. In "aéb" it goes from 1 to 3, as "é" takes
    // two bytes.
    while (place < Text->size() && ++place < Text->size() && !StartsCharacter((*Text)[place]))
        ;
    return place;
}

bool InputField::EraseMarked()
{
    if (!std::exchange(_marked, false))
        return false;
    Erase(0, Text->size());
    return true;
}

// Returns whether the key was used up, so that TakeKey does nothing more with it. Cut and copy
// take the whole text, marked or not.
bool InputField::TakeCommand(Key key)
{
    if (!EventSystem::ControlIsHeld())
        return false;
    switch (static_cast<char>(key)) {
    case 'a':
        _marked = Mark && !Text->empty();
        break;
    case 'x':
        Application::SetClipboard(Text);
        Erase(0, Text->size());
        _marked = false;
        break;
    case 'c':
        Application::SetClipboard(Text);
        break;
    case 'v':
        Type(Application::Clipboard());
        break;
    default:
        return false;
    }
    Show();
    return true;
}

void InputField::TakeKey(Key key)
{
    // Code may have set a shorter text since the last key.
    _caret = std::min(_caret, Text->size());
    if (TakeCommand(key))
        return;
    switch (key) {
    case Key::Backspace:
        if (!EraseMarked())
            Erase(Before(_caret), _caret);
        break;
    case Key::Delete:
        if (!EraseMarked())
            Erase(_caret, After(_caret));
        break;
    case Key::Left:
        _caret = Before(_caret);
        break;
    case Key::Right:
        _caret = After(_caret);
        break;
    case Key::Home:
        _caret = 0;
        break;
    case Key::End:
        _caret = Text->size();
        break;
    case Key::Return:
        return EndTyping();
    case Key::Back:
        EventSystem::SwallowRelease(key);
        // Restoring the text tells the subscribers if it differs; EndTyping then publishes the
        // restored one.
        Text = _textBefore;
        return EndTyping();
    default:
        return;
    }
    // Moving the caret or erasing gives up the mark, so the next input no longer replaces
    // everything.
    _marked = false;
    Show();
}

// ---- Showing

void InputField::LateUpdate()
{
    Selectable::LateUpdate();
    bool shown = _typing && std::fmod(Time::UnscaledNow(), blinkSeconds * 2) < blinkSeconds;
    // Draws again only when the blink changes phase, every half second, not in each frame.
    if (shown != _caretShown)
        Show();
}

void InputField::Show()
{
    _caretShown = _typing && std::fmod(Time::UnscaledNow(), blinkSeconds * 2) < blinkSeconds;
    if (Placeholder)
        Placeholder->SetActive(Text->empty() && !_typing);
    if (Mark)
        Mark->SetActive(_marked);
    if (!Display)
        return;
    std::string text = Text;
    // The caret goes into a copy, so it never becomes part of Text; while the text is marked it
    // isn't drawn.
    if (_caretShown && !_marked)
        text.insert(std::min(_caret, text.size()), "|");
    Display->Markup = false; // what the player types is shown as it is
    Display->Text = text;
}

} // namespace Corvanne
