// What the objects of a module can take part in, beside what their container does for them.
#pragma once

#include "Core/Base/Modules/ModuleToken.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

#include <stop_token>

namespace Corvanne::Core {

// Called behind the loading view, all at once; the view goes when every one has finished.
struct IInitializableModuleAsync {
    virtual Task<> InitializeAsync() = 0;
    virtual ~IInitializableModuleAsync() = default;
};

// Called when the player sees the module and nothing else stands in the way.
struct IBeginable {
    virtual void Begin() = 0;
    virtual ~IBeginable() = default;
};

// Bound in every module: its token is cancelled as soon as the module is finished, while it is still on the screen.
class ModuleLifetime final : public Object {
public:
    std::stop_token Token() const { return _source.get_token(); }
    void End() { _source.request_stop(); }
    // Lets a flow go on by itself that the player can't do without: if it fails, it takes the module with it.
    void DependOn(Task<> flow) { Detach(Watch(std::move(flow))); }

private:
    Task<> Watch(Task<> flow)
    {
        try {
            co_await flow;
        } catch (const OperationCancelled&) {
        } catch (...) {
            if (!_token)
                throw;
            _token->Fail(std::current_exception());
        }
    }

    Need<ModuleToken*, "ModuleTokenId"> _token{this};
    std::stop_source _source;
};

} // namespace Corvanne::Core
