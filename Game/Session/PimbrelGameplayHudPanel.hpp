#pragma once

#include "Game/Session/GameplayHudPanel.hpp"

namespace Corvanne::Pimbrel {

class BoosterButton;
class MovesBar;
class PaginatorUI;

// The game's HUD: dots for the boards of the order, the boosters, the moves that are left, and room for the board.
class PimbrelGameplayHudPanel final : public GameplayHudPanel {
public:
    const Subject<>& OnRestartButtonClick() const { return _onRestartButtonClick; }

    void UpdatePaginator(int stage, bool isComplete, int count);
    void MovesBarEnabled(bool state);
    Node* BoardRect() const { return _boardRect; }

    const std::vector<Handle<BoosterButton>>& BoosterButtons() const { return _boosterButtons; }
    bool IsAnyBoosterActive() const;
    // Once, all together.
    Task<> BounceBoosters(std::stop_token token);

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    Subject<> _onRestartButtonClick;

    Handle<Button> _restartButton; // optional
    Handle<PaginatorUI> _paginator;
    Handle<MovesBar> _movesBar;
    std::vector<Handle<BoosterButton>> _boosterButtons;
    Handle<Node> _boardRect;
};

} // namespace Corvanne::Pimbrel
