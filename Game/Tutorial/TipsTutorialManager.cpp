/*
 * Finds a tip by its type and starts it, unless it is playing already. A type without a tip here
 * throws, and Dispose passes on to every tip.
 */
#include "Game/Tutorial/TipsTutorialManager.hpp"

#include "Game/Tutorial/TutorialTip.hpp"

namespace Corvanne::Pimbrel {

TutorialTip* TipsTutorialManager::ShowTip(TutorialType type)
{
    auto tip = std::ranges::find(_tips, type, &TutorialTip::Type);
    if (tip == _tips.end())
        throw std::out_of_range(std::string(Utilities::EnumName(type)) + " is not a tip of this board");
    if ((*tip)->IsPlaying())
        return nullptr;
    (*tip)->Apply();
    return *tip;
}

void TipsTutorialManager::Dispose()
{
    for (auto tip : _tips)
        tip->Dispose();
}

} // namespace Corvanne::Pimbrel
