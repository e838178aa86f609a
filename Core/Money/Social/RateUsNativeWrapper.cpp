/*
 * Opens pages outside the game, and answers a request for a review by opening a packaged page.
 */
#include "Core/Money/Social/RateUsNativeWrapper.hpp"

#include "Core/Base/Device/ApplicationHelper.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"

namespace Corvanne::Core {

void OpenPage(const std::string& address)
{
    // Without "://" the address is a path in Assets/, made absolute because a file link needs the
    // whole path.
    bool isPackaged = !address.contains("://");
    Application::OpenAddress(isPackaged ? "file://" + std::filesystem::absolute(Assets::PathOf(address)).string()
                                        : address);
}

Task<bool> RateUsNativeWrapper::RequestAppReview()
{
    co_await ApplicationHelper::CallAndWaitForApplicationRestore([] { OpenPage("Pages/Rating.html"); });
    co_return true;
}

} // namespace Corvanne::Core
