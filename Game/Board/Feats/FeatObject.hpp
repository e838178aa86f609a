#pragma once

#include "Game/Board/BoardItem.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// The sound of an obstacle that comes to a durability; 0 is its destruction.
struct AnimationSoundInfo {
    int State = 0;
    std::string Sound;

    static void Describe(MemberTable& table);
};

// The view of an obstacle. It lies over the view of its cell and travels with it.
class FeatObject : public BoardItem, public IPointerDown, public IPointerUp {
public:
    const Subject<FeatObject&>& OnPointerDownEvent() const { return _onPointerDownEvent; }
    const Subject<FeatObject&>& OnPointerUpEvent() const { return _onPointerUpEvent; }
    bool IsMoving = false; // it is being carried

    void Initialize(const MergesCell& info, SkinType skin) override;

    void OnPointerDown(PointerEvent&) override { _onPointerDownEvent(*this); }
    void OnPointerUp(PointerEvent&) override { _onPointerUpEvent(*this); }
    static void Describe(MemberTable& table);

protected:
    void PlaySound(int state);

    Handle<Animator> _animator;

private:
    Subject<FeatObject&> _onPointerDownEvent, _onPointerUpEvent;

    std::vector<AnimationSoundInfo> _sounds;
};

} // namespace Corvanne::Pimbrel
