#pragma once

#include "Core/Panels/Panel.hpp"

#include <fmt/format.h>
#include <optional>

namespace Corvanne::Core {

// Marks a panel that answers whoever showed it; the registry tells popups from screens by it.
class PopupBase : public Panel {};

// A popup that answers with a value when it has finished hiding. The last result stored before then is delivered.
template <class TResult>
class PopupWith : public PopupBase {
public:
    // Shows the popup and waits for its answer. While an answer is pending, the caller waits for that one instead.
    // The flags, where given, stay for later shows.
    Task<TResult> ShowAndWaitForResult(std::optional<bool> instantShow = {}, std::optional<bool> instantHide = {})
    {
        return ShowAndWait(instantShow, instantHide);
    }
    // Ends the popup as it is, as its close buttons do.
    void HideWithResult(TResult result)
    {
        _result = std::move(result);
        Hide();
    }
    // Ends it from outside. A popup that has something to show at its end does so first.
    virtual Task<> HideWithResultAsync(TResult result)
    {
        _result = std::move(result);
        co_await HideAsync();
    }
    bool HasResult() const { return _promise && _promise->IsFinished(); }
    const TResult& GetResult() const { return _result; }

protected:
    // The answer when nobody gave one.
    virtual TResult GetDefaultResult() { return {}; }

    void Initialize() override
    {
        Panel::Initialize();
        _promise.emplace();
        _result = GetDefaultResult();
    }
    void DeInitialize() override
    {
        Panel::DeInitialize();
        // The answer comes when the state has become Hide, after those who watched the state before.
        Detach(DeliverWhenHidden());
    }
    Task<TResult> ShowAndWait(std::optional<bool> instantShow, std::optional<bool> instantHide)
    {
        if (instantShow)
            InstantShow = *instantShow;
        if (instantHide)
            InstantHide = *instantHide;
        if (_promise && !_promise->IsFinished()) {
            auto pending = *_promise;
            co_return co_await pending.GetTask();
        }
        co_await ShowAsync();
        if (!_promise)
            throw std::logic_error(fmt::format(
                "Incorrect initialization panel {} ({}). Did you forget to call base.Initialize() in child class?",
                TypeName(typeid(*this)), GetNode().Name));
        auto promise = *_promise;
        auto result = co_await promise.GetTask();
        // Others who waited for the same answer may have shown the popup again by now.
        if (_promise && _promise->IsFinished())
            _promise.reset();
        co_return result;
    }

private:
    Task<> DeliverWhenHidden()
    {
        auto promise = _promise;
        co_await WaitForState(PanelState::Hide);
        if (promise)
            promise->TrySet(_result);
    }

    std::optional<CompletionSource<TResult>> _promise;
    TResult _result{};
};

// A popup that is given something to show. UpdateArguments changes it while it stands.
template <class TArguments, class TResult>
class PopupWithArguments : public PopupWith<TResult> {
public:
    Task<TResult> ShowAndWaitForResult(TArguments arguments, std::optional<bool> instantShow = {},
                                       std::optional<bool> instantHide = {})
    {
        UpdateArguments(std::move(arguments));
        return this->ShowAndWait(instantShow, instantHide);
    }
    void UpdateArguments(TArguments arguments)
    {
        Arguments = std::move(arguments);
        try {
            ArgumentsUpdated();
        } catch (...) {
            this->Withdraw(); // unseen, it would take every touch
            throw;
        }
    }

protected:
    virtual void ArgumentsUpdated() {}
    TArguments Arguments{};
};

enum class PopupResult { Close, Ok };

// The plain popup: it was closed, or answered with Ok.
class Popup : public PopupWith<PopupResult> {
public:
    using Result = PopupResult;
    void Ok() { HideWithResult(Result::Ok); }
    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Core
