#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Object.hpp"

#include <optional>
#include <string>
#include <utility>

namespace Corvanne::Core {

// How the objects of a module say that it is over, and what they wish for the loading view that follows. Whoever played
// the module gets the token back once everything is unloaded.
class ModuleToken : public Object {
public:
    // Finishes when the module does, however often it is asked for.
    Task<> WaitForResult() const { return _finished.GetTask(); }
    // Ends the module by a failure, which reaches whoever played it.
    void Fail(std::exception_ptr failure) { _finished.TryFail(std::move(failure)); }
    // The tag of the loading hint to show, if any is wished for.
    const std::optional<std::string>& NextHint() const { return _nextHint; }
    // Whether the plain loading screen is wished for.
    bool ForceShowLoading() const { return _forceShowLoading; }

protected:
    void Finish(std::optional<std::string> nextHint, bool forceShowLoading)
    {
        _nextHint = std::move(nextHint);
        _forceShowLoading = forceShowLoading;
        _finished.TrySet();
    }

private:
    CompletionSource<> _finished;
    std::optional<std::string> _nextHint;
    bool _forceShowLoading = false;
};

// The token of a module with a result. Each module has a class of its own:
//
//     class GameplayToken final : public ModuleTokenWith<GameplayResult> {};
template <class TResult>
class ModuleTokenWith : public ModuleToken {
public:
    const TResult& Result() const { return _result; }

    void Finish(TResult result) { Finish(std::move(result), std::nullopt, false); }
    void Finish(TResult result, const char* nextHint) { Finish(std::move(result), std::string(nextHint)); }
    void Finish(TResult result, std::string nextHint)
    {
        Finish(std::move(result), std::optional(std::move(nextHint)), false);
    }
    void Finish(TResult result, bool forceShowLoading) { Finish(std::move(result), std::nullopt, forceShowLoading); }

private:
    void Finish(TResult result, std::optional<std::string> nextHint, bool forceShowLoading)
    {
        _result = std::move(result);
        ModuleToken::Finish(std::move(nextHint), forceShowLoading);
    }

    TResult _result{};
};

} // namespace Corvanne::Core
