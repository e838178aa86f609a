#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Pimbrel {

// The first three levels on which the banner stays away, because a tutorial is shown there.
struct TutorialEnablerData {
    bool Step1 = false, Step2 = false, Step3 = false;
    static void Describe(Utilities::MemberTable& table);
};

// The rules of boosters, revives and tips, and the templates of the popups that offer them. Levels are counted from 1.
class PimbrelGameplayConfig final : public Core::ConfigSection {
public:
    Utilities::AssetReference HintPanel, PauseHotSessionPanel, GetUndoPopup, GetPlatePopup, GetTransferPopup,
        GetRevivePopup, GetMultiplyPopup;
    bool AutoPauseEnabled = true; // when the player leaves the program
    int CancelMoveShowLevel = 4;  // the first level with the undo booster
    int RewardCancelMoveCount = 3;
    int DefaultAdditionalBoxCount = 5; // given by the booster's tutorial
    int RewardAdditionalBoxCount = 1;
    int AdditionalBoxShowLevel = 7;
    int DefaultTransferCount = 5;
    int TransferShowLevel = 8;
    TutorialEnablerData TutorialEnabler;
    int ReviveTime = 10; // seconds to decide after a lost board
    bool ShowTipPlate = true;

    std::string Name() const override { return "Pimbrel Gameplay"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel
