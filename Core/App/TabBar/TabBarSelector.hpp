#pragma once

#include "Core/App/TabBar/TabBarInteractableElement.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/LayoutElement.hpp"

namespace Corvanne::Core {

enum class TabBarPanelType { Panel, CreativePanel };
constexpr auto EnumTable(TabBarPanelType) { return Utilities::OwnNames<TabBarPanelType>(); }

// One button of a tab bar and the screen that it stands for. The selected one is wider than the others.
class TabBarSelector : public Component {
public:
    std::string TitleKey;
    Handle<Label> TitleText;
    Handle<LayoutElement> LayoutElement;
    Handle<Button> Button;
    Handle<Animator> Animator;
    TabBarPanelType PanelType = TabBarPanelType::Panel;
    std::string ScreenId;
    std::string RequestCampaign; // the spot that must have a campaign for the button to be there

    virtual Task<> Initialize(float activeTabScaleCoefficient, float highlightMoveDuration,
                              std::function<void()> onClick);
    virtual void DeInitialize() {}
    virtual bool CanNavigate() const { return true; }
    virtual void ApplyLocalization();
    // Without an animator the button always looks the same.
    Task<> PlaySelected(bool isSelected, bool isAnimated);
    void SetInteractable(bool isInteractable);

    bool IsCreativePanel() const { return PanelType == TabBarPanelType::CreativePanel; }
    TabBarInteractableElement& InteractableElement() { return _interactableElement; }
    const Subject<>& OnShow() const { return _onShow; }
    const Subject<>& OnHide() const { return _onHide; }

    static void Describe(MemberTable& table);

private:
    float _activeTabScaleCoefficient = 1;
    float _highlightMoveDuration = 0;
    TabBarInteractableElement _interactableElement;
    Subscription _interactableDisposable;
    Subject<> _onShow, _onHide;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
