/*
 * Shares a text by copying it, then waits until the player has closed the notice about it before
 * it answers.
 */
#include "Core/Money/Social/ShareSheet.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/InfoPanel.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<ShareAnswer> ClipboardShareSheet::Share(std::string text)
{
    Application::SetClipboard(text);
    // Reading it back tells whether the copy worked; the notice and the answer both depend on it.
    bool copied = Application::Clipboard() == text;
    auto notice = co_await _infoPanel->LoadPanel();
    co_await notice->ShowAndWaitForResult(
        {"share.app", copied ? "share.link.copied" : "something.went.wrong", "ok.button"});
    if (!copied)
        co_return {ShareResult::NotShared, {}};
    co_return {ShareResult::Shared, "clipboard"};
}

} // namespace Corvanne::Core
