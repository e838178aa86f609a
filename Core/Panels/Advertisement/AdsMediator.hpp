#pragma once

#include "Core/Panels/Advertisement/IAdsMediator.hpp"

#include <stop_token>

namespace Corvanne::Core {

// Waits for an advertisement, but not for ever. Whatever goes wrong is a result.
class AdsMediator {
public:
    static Task<AdLoadResult> LoadRewardVideoAsync(IAdsMediator& mediator, double timeoutSeconds,
                                                   std::stop_token token);
    static Task<AdLoadResult> LoadInterVideoAsync(IAdsMediator& mediator, double timeoutSeconds, std::stop_token token);

private:
    using Load = std::function<Task<AdLoadResult>()>;
    static Task<AdLoadResult> LoadVideoAsync(Load load, double timeoutSeconds, std::stop_token token);
};

} // namespace Corvanne::Core
