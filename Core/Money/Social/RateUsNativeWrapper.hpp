#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <string>

namespace Corvanne::Core {

// Opens a page outside the game. Those that come with it are named by their path in Assets/.
void OpenPage(const std::string& address);

// The store's own question for a review, which it asks inside the game. There is no store on a desktop, and the page on
// rating says so.
class RateUsNativeWrapper final : public Object {
public:
    // True if the player was asked.
    Task<bool> RequestAppReview();
};

} // namespace Corvanne::Core
