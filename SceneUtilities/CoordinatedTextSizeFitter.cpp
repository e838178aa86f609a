/*
 * Measures the listed texts at the end of a frame and gives them the smallest size found. Awake
 * starts this only for two or more entries, as one text has nothing to match.
 */
#include "SceneUtilities/CoordinatedTextSizeFitter.hpp"

#include <limits>

namespace Corvanne::Utilities {

SCENE_COMPONENT(CoordinatedTextSizeFitter);

void CoordinatedTextSizeFitter::Describe(MemberTable& table)
{
    table.Member("TextList", &CoordinatedTextSizeFitter::_textList);
}

void CoordinatedTextSizeFitter::Awake()
{
    if (_textList.size() > 1)
        Detach(CoordinateSizes());
    else
        Log::Error("CoordinatedTextSizeFitter " + GetNode().Name +
                   " - has an invalid list of objects. Remove or fix it.");
}

Task<> CoordinatedTextSizeFitter::CoordinateSizes()
{
    co_await EndOfFrame(DestroyToken());
    // Stays at this value only if no text is left, and then the second loop sets nothing.
    auto smallest = std::numeric_limits<float>::max();
    for (auto& text : _textList) {
        if (!text)
            continue;
        text->AutoSize = true;
        smallest = std::min(smallest, text->ShownSize());
    }
    for (auto& text : _textList) {
        if (!text)
            continue;
        // Automatic sizing has to end here, or it could override the common size.
        text->AutoSize = false;
        text->FontSize = smallest;
    }
}

} // namespace Corvanne::Utilities
