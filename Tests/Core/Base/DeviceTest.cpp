#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/DesktopNativeWrapper.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/MoqNativeWrapper.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Modules/NavigationService.hpp"
#include "Tests/CoreTest.hpp"

#include <limits>

namespace Corvanne::Core {

namespace {

struct FullDevice final : MoqNativeWrapper {
    int ram = 0;
    int space = 0;
    int GetFreeRam() const override { return ram; }
    int GetFreeMemorySpace() const override { return space; }
};

struct Navigator final : Object, INavigatorInstruction {
    std::vector<std::string> links;
    void NavigateTo(const std::string& link) override { links.push_back(link); }
};

struct DeviceTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
};

} // namespace

TEST_F(DeviceTest, StorageIsEnoughOnlyAboveTheThreshold)
{
    container->Bind<CommonConfig>().FreeMemoryAlertCount = 50;
    auto wrapper = std::make_unique<FullDevice>();
    // Taken before the wrapper is moved into the service. Moving the pointer doesn't move the
    // object, so the numbers can still be changed through this reference.
    auto& device = *wrapper;
    container->Bind<NativeService>().Wrapper = std::move(wrapper);
    auto& disk = container->Bind<DiskSpaceService>();
    container->Build();

    // Exactly the threshold isn't enough. The missing space is free space minus threshold, so a
    // shortage is negative: 20 - 50 = -30.
    device.space = 50;
    EXPECT_FALSE(disk.IsEnoughDiskSpace());
    EXPECT_EQ(disk.GetMissingDiskSpace(), 0);
    device.space = 51;
    EXPECT_TRUE(disk.IsEnoughDiskSpace());
    device.space = 20;
    EXPECT_EQ(disk.GetMissingDiskSpace(), -30);

    // Bytes are rounded up to whole megabytes, one byte counting as 1. The largest int must give
    // 2048 without overflowing on the way.
    for (auto [bytes, megabytes] :
         {std::pair{0, 0}, {1, 1}, {1 << 20, 1}, {(1 << 20) + 1, 2}, {std::numeric_limits<int>::max(), 2048}}) {
        device.ram = bytes;
        EXPECT_EQ(disk.GetFreeRam(), megabytes) << bytes;
    }
}

TEST_F(DeviceTest, TheDesktopAnswersEvenBeforeItsFolderExists)
{
    // Neither of the two folders exists, yet free space must be reported.
    Application::SetDataFolder(data.path / "not" / "yet");
    DesktopNativeWrapper desktop;
    EXPECT_GT(desktop.GetFreeMemorySpace(), 0);
    EXPECT_GT(desktop.GetFreeRam(), 0);
}

TEST_F(DeviceTest, LinksReachTheNavigatorWhileTheServiceLives)
{
    auto& request = container->Bind<NavigationService::Request>();
    auto& navigation = container->Bind<NavigationService>();
    auto& navigator = container->Bind<Navigator>();
    container->Build();
    // Links requested before loading or after disposal are dropped, not kept for later.
    request.NavigateTo("early");
    Detach(navigation.LoadAsync({}));
    request.NavigateTo("home");
    navigation.Dispose();
    request.NavigateTo("late");
    EXPECT_THAT(navigator.links, testing::ElementsAre("home"));
}

} // namespace Corvanne::Core
