#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Sprite.hpp"

#include <deque>

namespace Corvanne::Core {

class CommonConfig;

// Fetches the pictures of the news, and keeps the latest ones at hand for cards that come into sight again.
class NewsFeedStorageHandler final : public Object {
public:
    // Null if it can't be had. Throws when the token is cancelled.
    Task<std::shared_ptr<const Sprite>> Load(std::string url, std::stop_token token);

private:
    std::deque<std::shared_ptr<const Sprite>> _latest;
    Need<CommonConfig> _commonConfig{this};
};

} // namespace Corvanne::Core
