#pragma once

#include "Core/Outside/Max/IMaxSdk.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Scene/Node.hpp"

#include <set>

namespace Corvanne::Core {

class AdsCountdownPanel;
class NetworkService;
class OutsideServices;
template <class TPanel>
class IPanel;

// Stands in for the outside SDK. A video is a card that says so and counts down, a banner is a picture; both can be
// made to fail (see also OutsideServices). As on a phone, the game stands still under a card, however long somebody
// looks at it. The log of all that leaves the game holds what the SDK would be told.
class LocalMaxSdk final : public Object, public IMaxSdk, public IDisposable {
public:
    static constexpr double RevenueOfVideo = 0.02;

    void SetVerboseLogging(bool isEnabled) override {}
    void SetUserId(const std::string& id) override { Tell("user_id", id); }
    void SetMuted(bool isMuted) override {}
    void SetHasUserConsent(bool hasConsent) override { Tell("consent", hasConsent); }
    void SetExtraParameter(const std::string& key, const std::string& value) override {}
    void SetLocalExtraParameter(MaxAdFormat format, const std::string& unitId, const std::string& key,
                                const std::string& value) override
    {
    }
    Task<std::string> Start() override;

    bool IsReady(MaxAdFormat format, const std::string& unitId) const override;
    void Load(MaxAdFormat format, const std::string& unitId) override { Detach(Find(format, unitId)); }
    void Show(MaxAdFormat format, const std::string& unitId, const std::string& placement) override;
    void ShowBanner(const std::string& unitId) override;
    void HideBanner(const std::string& unitId) override;
    void ShowDebugger() override;

    bool IsTablet() const override;
    float ScreenDensity() const override;

    const Subject<const MaxAdEvent&>& OnAdEvent() const override { return _adEvent; }
    const Subject<const MaxAdInfo&>& OnRevenuePaid() const override { return _revenuePaid; }

    void Dispose() override;

private:
    bool IsFailing() const;
    static void Tell(const char* what, const Utilities::Json& value);
    Task<> Find(MaxAdFormat format, std::string unitId);
    Task<> PlayCard(MaxAdFormat format, MaxAdInfo ad);
    Task<> TellOfBanner(MaxAdEventKind kind, MaxAdInfo ad);
    void FitBanner();

    std::set<std::string> _loaded; // ids of units
    bool _isShowing = false;
    Handle<Node> _banner;
    Subject<const MaxAdEvent&> _adEvent;
    Subject<const MaxAdInfo&> _revenuePaid;
    Disposables _disposers, _bannerDisposers;

    Need<Container> _container{this};
    Need<NetworkService> _network{this};
    Need<OutsideServices> _outside{this};
    Need<IPanel<AdsCountdownPanel>, "TestAdvertisement"> _card{this};
    Need<Node, "OverlayPopupsRootId"> _overlay{this};
};

} // namespace Corvanne::Core
