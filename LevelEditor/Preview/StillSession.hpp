// What a board asks of the session that plays it, answered for one that nobody plays.
#pragma once

#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

// A session whose board fills a part of the editor. Boxes and background look as those of the pack do.
class StillSession final : public Object, public Pimbrel::IBoardSession {
public:
    explicit StillSession(Node& frame) : _frame(frame) {}
    Gameplay::ModesType CurrentMode() const override { return _levelsPanel->CurrentModesType(); }
    int CurrentSubLevel() const override { return 1; }
    Node* BoardRect() const override { return &_frame; }
    Node* FlexBoxTarget() const override { return nullptr; }

private:
    Node& _frame;
    Need<LevelsPanel> _levelsPanel{this};
};

// A player who owns no plates and is offered none.
class NoPlates final : public Object, public Pimbrel::IPlates {
public:
    int Count() const override { return 0; }
    const Property<int>& ShownCount() const override { return _count; }
    bool HasRewardedVideo() const override { return false; }
    bool HasOffer() const override { return false; }
    void Use() override {}
    Task<bool> OfferWhenTapped(std::stop_token) override { return FinishedTask(false); }
    Task<bool> OfferWhenEmpty(std::stop_token) override { return FinishedTask(false); }
    Task<bool> WaitForRewards(std::stop_token) override { return FinishedTask(false); }

private:
    Property<int> _count{0};
};

} // namespace Corvanne::LevelEditor
