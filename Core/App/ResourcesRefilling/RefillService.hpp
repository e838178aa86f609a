#pragma once

#include "Core/App/ResourcesRefilling/RefillTarget.hpp"
#include "Core/App/Services/Service.hpp"
#include "Engine/Motion/Curve.hpp"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

class Wallet;
struct WalletChange;

// A reward that is shown before the player gets it: an icon moves from start to finish and rests there. Positions are
// those of nodes in the world.
struct RefillPreview {
    std::string Currency;
    int Count = 0;
    float Delay = 0; // seconds before the icon appears
    Vector3 Start, Finish;
    float Duration = 0.5f;
    Curve SpeedCurve, XCurve, YCurve; // how far along, and how far of the way to the side and up, over the time
    bool Visualise = true;            // the reward's flight to its counter begins where the icon rests
    bool ShowCounter = true;
    bool ShowBackground = false;
    bool ShowBackgroundDuringVisualisation = false;
    std::optional<Vector3> FinishOverride; // in place of the counter's own place
};

// Lets what the player gained fly to its counter. What he spent is taken off at once.
class RefillService final : public Service {
public:
    RefillService();
    ~RefillService() override;

    // Whether a reward waits for its flight or is on its way, or the screen behind it is still dimmed.
    bool InProgress() const { return false; }

    // The active counters, by currency, in the order in which they came.
    const std::map<std::string, std::vector<RefillTarget*>>& RefillingTargets() const { return _targets; }

    // Ends when the icon has arrived, or at once when the token is cancelled.
    Task<> ShowPreviewObject(RefillPreview preview, std::stop_token token = {});
    // The currency's next flight begins so much later.
    void SetCurrencyDelay(const std::string& currency, float seconds);
    // Nothing flies and no counter changes until every such handle is released. Then UpdateAllRefillTarget makes the
    // counters catch up.
    [[nodiscard]] Subscription TemporaryDisableRefill();
    void UpdateAllRefillTarget();

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    friend class RefillTarget;
    void Add(RefillTarget& target);
    void Remove(RefillTarget& target);

    std::map<std::string, std::vector<RefillTarget*>> _targets;
    int _holds = 0;
    Ready<Wallet> _wallet{this};
};

} // namespace Corvanne::Core
