#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

class CommonConfig;
class CommonProfile;
class NewsFeedStorageHandler;
struct ILocalizer;

// A card of the news. It is news until the player has been looking at it for a while.
class NewsFeedItem final : public RecycledListItem {
public:
    void Init(Orbisk::ProductPtr product, Node& viewport, std::function<void(Orbisk::ProductPtr)> onClick);

    void PrepareToReuse() override;
    void Destroyed() override { _disposables.Clear(); }
    void Update() override;
    static void Describe(MemberTable& table);

private:
    void SetupAlert();
    void SetText(const Orbisk::ProductCreative& creative);
    Task<> SetImageAsync(std::string url, std::stop_token token);
    bool IsFullyVisible() const;
    void MarkViewed();

    Handle<Node> _visibleRect; // what has to be seen
    Handle<Node> _viewedMarker, _spin, _adMarker;
    Handle<Image> _rawImage;
    Handle<Label> _titleText, _descriptionText, _actionButtonText;
    std::string _defaultActionButtonText = "button.get";
    std::vector<Handle<Button>> _actionButtons;
    Sprite _placeholderSprite;

    Orbisk::ProductPtr _product;
    Handle<Node> _viewportRect;
    bool _isWatched = false; // it counts how long the player sees it
    float _seenFor = 0;
    std::shared_ptr<const Sprite> _picture; // kept loaded while it is shown
    Disposables _disposables;               // of the present content
    Need<CommonConfig> _commonConfig{this};
    Need<CommonProfile> _commonProfile{this};
    Need<ILocalizer> _localizer{this};
    Need<NewsFeedStorageHandler> _newsFeedStorageHandler{this};
};

} // namespace Corvanne::Core
