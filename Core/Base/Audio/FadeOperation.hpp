#pragma once

#include "Engine/Flows/Waits.hpp"

#include <memory>
#include <vector>

namespace Corvanne::Core {

enum class Fade { In, Out };

// A change of loudness that can be waited for.
class IFadeOperation {
public:
    virtual ~IFadeOperation() = default;
    virtual bool IsCompleted() const = 0;
    Task<> WaitCompletion(std::stop_token token = {})
    {
        return WaitUntil([self = _self.lock(), this] { return IsCompleted(); }, std::move(token));
    }

protected:
    template <class T>
    friend std::shared_ptr<T> MakeFade(auto&&... args);
    std::weak_ptr<IFadeOperation> _self;
};

template <class T>
std::shared_ptr<T> MakeFade(auto&&... args)
{
    auto fade = std::make_shared<T>(std::forward<decltype(args)>(args)...);
    static_cast<IFadeOperation&>(*fade)._self = fade;
    return fade;
}

// A timed, linear fade, or one that is over at once.
class FadeOperation final : public IFadeOperation {
public:
    // A duration of 0 or less jumps to the end.
    FadeOperation(Fade direction, float duration, float startFactor);

    bool IsCompleted() const override { return _completed; }
    float FadeFactor() const { return _factor; } // 0 is silent
    void UpdateProgress(float seconds);
    void ForceComplete() { _completed = true; } // the factor stays where it is

private:
    Fade _direction;
    float _duration, _progress = 0, _factor;
    bool _completed = false;
};

// The fades of a whole category.
class GroupFadeOperation final : public IFadeOperation {
public:
    explicit GroupFadeOperation(std::vector<std::shared_ptr<IFadeOperation>> fades) : _fades(std::move(fades)) {}
    bool IsCompleted() const override
    {
        return std::ranges::all_of(_fades, [](auto& fade) { return fade->IsCompleted(); });
    }

private:
    std::vector<std::shared_ptr<IFadeOperation>> _fades;
};

} // namespace Corvanne::Core
