// A board on its scene, without the session around it.
#pragma once

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/Packages/PackagesController.hpp"
#include "Game/Board/PoolManager.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"
#include "Game/Configs/IconsConfig.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Tests/CoreTest.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::Pimbrel {

struct TestGame final : Object, Gameplay::MergesGame {
    TestGame() : MergesGame(1) {}
};

struct TestSession final : Object, IBoardSession {
    int SubLevel = 1;
    Handle<Node> Frame, PlateTarget;

    Gameplay::ModesType CurrentMode() const override { return Gameplay::ModesType::Common; }
    int CurrentSubLevel() const override { return SubLevel; }
    Node* BoardRect() const override { return Frame; }
    Node* FlexBoxTarget() const override { return PlateTarget; }
};

// Offers that wait until the test answers them.
struct TestPlates final : Object, IPlates {
    Property<int> Owned{0};
    int Used = 0, Offers = 0;
    // A source answers once, so a test that wants a second offer answered puts a fresh one here
    // first.
    CompletionSource<bool> Answer;

    int Count() const override { return Owned; }
    const Property<int>& ShownCount() const override { return Owned; }
    bool HasRewardedVideo() const override { return false; }
    bool HasOffer() const override { return true; }
    // Lowers the one count behind both Count and ShownCount and doesn't stop at zero; Used tells a
    // test how many plates were really taken.
    void Use() override { ++Used, Owned = Owned - 1; }
    // Pending offers share the task of Answer, so one TrySet ends them together.
    Task<bool> OfferWhenTapped(std::stop_token) override { return ++Offers, Answer.GetTask(); }
    Task<bool> OfferWhenEmpty(std::stop_token) override { return FinishedTask(false); }
    Task<bool> WaitForRewards(std::stop_token) override { return FinishedTask(true); }
};

// The scene of a level with what stands around a board. Tests bind their part of it, then begin.
struct BoardSceneTest : Core::CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    Node* scene = nullptr;
    TestGame* game = nullptr;
    TestPlates* plates = nullptr;
    Core::AudioService* audio = nullptr;
    Camera* systemCamera = nullptr; // of the HUD

    // Sets up the world and the bindings that board tests share. The container isn't built yet, so
    // that a derived test can still add its own before it calls Begin.
    BoardSceneTest()
    {
        World::Start();
        scene = &Scenes::Load("Gameplay", false);
        game = &container->Bind<TestGame>();
        plates = &container->Bind<TestPlates>();
        container->Bind<Core::CommonProfile>();
        Core::ConfigHelper::PopulateFromCatalogTo(container->Bind<Core::AudioConfig>());
        container->Bind<Core::SilentHapticDevice>();
        container->Bind<Core::VibrationService>();
        audio = &container->Bind<Core::AudioService>();
        container->Bind<MergesConfig>();
        container->Bind<IconsConfig>();
        systemCamera = &scene->AddChild("SystemCamera").Add<Camera>();
        // With an empty mask this camera draws nothing. It is here to turn screen fractions into
        // world points.
        systemCamera->CullingMask = 0;
        container->BindReady(*systemCamera, "SystemCameraId");
        container->BindReady(*scene, "SafeAreaRoot");
    }
    // Takes down the container before the world, then runs one more frame so that work left for it
    // still happens. The lists are checked after that, so what the teardown adds to them fails the
    // test too.
    ~BoardSceneTest() override
    {
        container->Dispose();
        World::Clear();
        Frame();
        EXPECT_THAT(errors, testing::IsEmpty());
        EXPECT_THAT(warnings, testing::IsEmpty());
        EventSystem::Reset();
    }
    // Call it when the bindings that the scene's components need are in place. Injection comes
    // before the scene is switched on, so that components have what they depend on when they first
    // run.
    void Begin()
    {
        container->Build();
        Detach(audio->LoadAsync({}));
        scene->InjectAll(*container);
        scene->SetActive(true);
    }

    static void Frame(double seconds = 1.0 / 60)
    {
        // Input goes out first, so the frame already acts on a touch made before it.
        EventSystem::Dispatch();
        FrameLoop::RunFrame(seconds);
    }
    static void Play(double seconds)
    {
        // Runs whole frames until the time is reached: 0.01 seconds still gives one full frame of
        // 1/60.
        for (double passed = 0; passed < seconds; passed += 1.0 / 60)
            Frame();
    }
};

struct BoardTest : BoardSceneTest {
    TestSession* session = nullptr;
    BoardSettings* board = nullptr;
    BoxController* boxes = nullptr;
    CellsContainer* cells = nullptr;
    FeatsContainer* feats = nullptr;

    BoardTest()
    {
        session = &container->Bind<TestSession>();
        container->Bind<ViewAssetsContainer>();
        container->Bind<PoolManager>();
        cells = &container->Bind<CellsContainer>();
        feats = &container->Bind<FeatsContainer>();
        BindComponent<CameraController>();
        BindComponent<BackgroundController>();
        BindComponent<PackagesController>();
        board = &BindComponent<BoardSettings>();
        boxes = &BindComponent<BoxController>();
        Begin();
    }

    template <class T>
    T& BindComponent()
    {
        // The scene is still off when the constructor calls this, hence a search that includes
        // inactive nodes. The component must be in the scene, since the result is used without a
        // check.
        return container->BindReady(*scene->GetInChildren<T>(true));
    }
    template <class T>
    T& Find()
    {
        return *scene->GetInChildren<T>(true);
    }

    // Each text is a column; see Boards.hpp.
    void ShowBoard(const Gameplay::Boxes& columns) { ShowBoard(Gameplay::MakeLevel(columns)); }
    // Sets up the game first, since the loops below read its state. The pools are ready before the
    // first spawn, and all boxes are updated before feats and cells are put on the board.
    void ShowBoard(const std::shared_ptr<Gameplay::LevelData>& level)
    {
        level->RowsOffset = 2;
        game->Initialize(level);
        board->Initialize(level);
        // The pools take a list of levels; this presents the one level as such a list without a
        // copy.
        container->Resolve<PoolManager>().Initialize(std::span(level.get(), 1));
        boxes->Initialize();
        auto& state = *game->State();
        for (auto coord : state.GetPlayableCoords())
            boxes->UpdateBox(coord, state[coord]);
        for (auto coord : state.GetPlayableCoords()) {
            auto skin = Gameplay::CellUtilities::GetSkinType(state[coord].CellType, *level);
            feats->Spawn(state[coord], skin, coord);
            cells->Spawn(state[coord], skin, coord);
        }
    }
};

} // namespace Corvanne::Pimbrel
