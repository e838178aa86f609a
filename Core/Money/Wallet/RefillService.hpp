#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Wallet/RefillTarget.hpp"
#include "Engine/Container/Roles.hpp"
#include "Engine/Motion/Curve.hpp"
#include "Engine/Render/CanvasGroup.hpp"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

class AudioService;
class CommonConfig;
class RefillFlight;
class Wallet;
struct WalletChange;

// A reward that is shown before the player gets it: an icon moves from start to finish and rests there until its owner
// destroys it, or until the reward flies on from there. Places are those of the popups' world.
struct RefillPreview {
    std::string Currency;
    int Count = 0;
    float Delay = 0; // seconds before the icon appears
    Vector3 Start, Finish;
    float Duration = 0.5f;
    Curve SpeedCurve;      // how much of the way is done, over the time
    Curve XCurve, YCurve;  // where that is, to the side and up
    bool Visualise = true; // else the icon goes when it has arrived
    bool ShowCounter = true;
    bool ShowBackground = false;
    bool ShowBackgroundDuringVisualisation = false;
    std::optional<Vector3> FinishOverride; // where the reward flies, in place of its counter
};

// Lets what the player gained fly to its counter. What they spent is taken off at once. What came while the game
// started flies as soon as there are counters.
class RefillService final : public Service, public ITickable {
public:
    RefillService();
    ~RefillService() override;

    // Whether a reward waits for its flight or is on its way, or the screen behind it is still dimmed. It always ends.
    bool InProgress() const { return !_flights.empty() || _dimming > 0; }

    // The active counters, by currency, in the order in which they came.
    const std::map<std::string, std::vector<RefillTarget*>>& RefillingTargets() const { return _targets; }

    // Ends when the icon has arrived. When the token is cancelled the icon goes, before or after that.
    Task<> ShowPreviewObject(RefillPreview preview, std::stop_token token = {});
    // The currency's next flight begins so much later.
    void SetCurrencyDelay(const std::string& currency, float seconds) { _delays[currency] = seconds; }
    // Nothing new flies until every such handle is released. Then UpdateAllRefillTarget makes the counters catch up.
    [[nodiscard]] Subscription TemporaryDisableRefill();
    void UpdateAllRefillTarget();

    void Tick() override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    friend class RefillTarget;
    struct Preview {
        Handle<RefillObject> icon;
        std::stop_token token;
        std::optional<Vector3> finish; // of the flight that begins there
        bool isDimmed = false;         // during that flight
    };

    void Add(RefillTarget& target);
    void Remove(RefillTarget& target);
    RefillObject* FindObject(const std::string& currency) const;

    void OnWalletChanged(const WalletChange& change);
    void Update(const std::string& currency);
    void Launch(const std::string& currency, int value);
    void ChangeCount(const std::string& currency, int difference);
    bool Fly(RefillFlight& flight); // false once it is over
    void DropFlights(const std::function<bool(const RefillFlight&)>& which);
    void Dim();

    // Icons stand above all popups, in a node of their own.
    Node& Root();
    RefillObject& MakeIcon(const std::string& currency);
    Vector2 InRoot(Vector3 popupsPlace);
    Vector2 InRoot(const Node& node);

    std::map<std::string, std::vector<RefillTarget*>> _targets;
    std::map<std::string, int> _counts; // what the counters show; below 0 while more was spent than has arrived
    std::map<std::string, int> _early;  // gains, until there are counters
    bool _hasCounters = false;          // since the start
    std::map<std::string, float> _delays;
    std::map<std::string, Preview> _previews;
    std::vector<std::shared_ptr<RefillFlight>> _flights; // the first are under way
    int _holds = 0;
    Handle<Node> _root;
    Handle<CanvasGroup> _background;
    int _dimmers = 0;   // previews that want it
    float _dimming = 0; // 1 when it stands
    Subscription _block;

    Ready<Wallet> _wallet{this};
    Need<AudioService> _audio{this};
    Need<CommonConfig> _config{this};
    Need<Node, "OverlayPopupsRootId"> _popups{this};
};

} // namespace Corvanne::Core
