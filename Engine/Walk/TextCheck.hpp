#pragma once

#include <set>
#include <string>

namespace Corvanne {

// Warns of every text that doesn't fit its place: one that is cut, breaks a word or would have to be smaller than its
// label allows. Each is named once, however often its numbers change.
class TextCheck {
public:
    void Look(); // at all that is seen now
    const std::set<std::string>& Found() const { return _found; }

private:
    std::set<std::string> _found; // "Menu/Play/Text: "Play on""
};

} // namespace Corvanne
