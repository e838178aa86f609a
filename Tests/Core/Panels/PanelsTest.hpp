/*
 * Sets up and takes down the surroundings of a panel test. The members bind the services, the
 * constructor then starts the world, adds the roots and loads the audio, and the destructor
 * disposes of the services before it clears the world and the input. PressBack sends one back key
 * through the event system at once.
 */
#pragma once

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Device/PlatformNavigationStack.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/World.hpp"
#include "Tests/Core/Panels/SilentAdsMediator.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

// A test of panels: the services that they need and the three roots under which they stand.
struct PanelsTest : CoreTest {
    // Must stay the first member: members are initialized in the order of declaration, and the
    // references below are bound from it.
    std::shared_ptr<Container> container = Container::Create();
    PlatformNavigationStack& navigation = container->Bind<PlatformNavigationStack>();
    PanelHelper& helper = container->Bind<PanelHelper>();
    ModuleHistory& history = container->Bind<ModuleHistory>();
    SilentAdsMediator& ads = container->Bind<SilentAdsMediator>();
    AudioConfig& audioConfig = container->Bind<AudioConfig>();
    CommonProfile& profile = container->Bind<CommonProfile>();
    AudioService& audio = container->Bind<AudioService>();

    PanelsTest()
    {
        World::Start();
        for (auto id : {"GamePopupsRootId", "SystemPopupsRootId", "OverlayPopupsRootId"})
            container->BindReady(World::Add(Node::Create(id)), id);
        ConfigHelper::PopulateFromCatalogTo(audioConfig);
        container->Inject(audio);
        Detach(audio.LoadAsync({}));
    }
    ~PanelsTest() override
    {
        audio.Dispose();
        container->Dispose();
        // Gives flows that the disposal has ended some frames to finish, since CoreTest fails on
        // any that still runs.
        PlayFrames(3);
        World::Clear(); // what stands in the world still knows the container's objects
        container.reset();
        EventSystem::Reset();
    }

    void PressBack()
    {
        EventSystem::PressKey(Key::Back);
        EventSystem::Dispatch();
    }
};

} // namespace Corvanne::Core
