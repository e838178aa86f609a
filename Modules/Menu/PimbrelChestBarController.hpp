#pragma once

#include "Core/Offers/Bonuses/ProgressChestController.hpp"

namespace Corvanne::Pimbrel {

// Orders fill the game's chest: the player reads how many of them they have won, not how many boards.
class PimbrelChestBarController final : public Core::ProgressChestController {
public:
    static void Describe(MemberTable& table);

protected:
    void SetValue(float value, int capacity) override;
};

} // namespace Corvanne::Pimbrel
