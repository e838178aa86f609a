#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Failed: somebody wants to see what happens then.
enum class AdsCountdownResult { Left, Finished, Failed };

struct AdsCountdownArgs {
    double Seconds = 5;
    bool CanLeave = true;
};

// Counts down and closes by itself; the player may be allowed to leave earlier. One announces an interstitial, another
// stands in for the advertisement itself where there is none.
class AdsCountdownPanel final : public PopupWithArguments<AdsCountdownArgs, AdsCountdownResult> {
public:
    using Result = AdsCountdownResult;
    static constexpr char TestAdvertisement[] = "TestAdvertisement"; // is bound under this id

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Task<> CountDown(std::stop_token hidden);

    std::string _counterKey;
    Handle<Label> _counter;
    Handle<Button> _failButton;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
