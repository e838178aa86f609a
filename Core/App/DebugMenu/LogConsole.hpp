#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Log.hpp"

#include <deque>
#include <mutex>
#include <string>

namespace Corvanne::Core {

class CommonProfile;

// The last lines of the log in a window of their own, behind a small button that counts warnings and errors. The button
// can be switched off, and any warning brings it back.
class LogConsole final : public Object, public IInitializable, public IDisposable, public IGuiRenderable {
public:
    static constexpr std::size_t MostLines = 3000;

    void Open() { _isOpen = true; }
    std::string AllText() const;

    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }
    void GuiRender() override;

private:
    struct Line {
        LogKind kind;
        std::string text;
    };
    void Take(LogKind kind, const std::string& message); // on any thread
    void DrawButton();
    void DrawWindow();

    Need<CommonProfile> _profile{this};
    mutable std::mutex _mutex; // guards the next four
    std::deque<Line> _lines;
    int _warnings = 0, _errors = 0;
    bool _hasButton = false;
    bool _isOpen = false;
    Disposables _subscriptions;
};

} // namespace Corvanne::Core
