#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

class BoardSettings;

// The common part of the two add buttons of the board: it shrinks while it is pressed, and tells of the finger unless a
// tutorial has locked the extra slots. A tap costs a plate, so its node has a TapGuard.
class PlateButton : public Component,
                    public IPointerDown,
                    public IPointerUp,
                    public IPointerClick,
                    public IPointerEnter,
                    public IPointerExit {
public:
    const Subject<PointerEvent&>& Entered() const { return _entered; }
    const Subject<PointerEvent&>& Exited() const { return _exited; }
    const Subject<PointerEvent&>& Clicked() const { return _clicked; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;

    void Created() override;
    static void Describe(MemberTable& table);

protected:
    void SetBoard(BoardSettings* board) { _board = board; }
    bool IsLocked() const; // true without a board, too

private:
    Subject<PointerEvent&> _entered, _exited, _clicked;

    void ScaleTo(float factor);

    std::vector<Handle<Node>> _transformsToScale;
    float _scalePercent = 0.95f;
    float _scaleTime = 0.15f;
    std::vector<Vector2> _startScales;
    BoardSettings* _board = nullptr;
};

} // namespace Corvanne::Pimbrel
