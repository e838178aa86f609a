/*
 * Runs the scene after a win as one chain of waits: boxes finish, empty ones hide, full ones move
 * into a package, the package closes, and the session has its turn between boards. Only the last
 * board goes on to the bag. The cancellation token is checked after the waits, before anything
 * else is changed. A subscription held by Apply raises the time scale after a tap and puts it back
 * when it ends.
 */
#include "Game/Board/VisualizeSteps/WinGameVisualizeStep.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Packages/PackagesController.hpp"

namespace Corvanne::Pimbrel {

namespace {
constexpr int packagesCamera = 1;
const Vector3 packagesCameraPosition{0, -4.7f, 0};
constexpr float hurriedTimeScale = 3;
} // namespace

std::vector<Gameplay::Coord> WinGameVisualizeStep::FindEmptyBoxes() const
{
    std::vector<Gameplay::Coord> boxes;
    // Goes by the final state of the step, not by the views on the board.
    for (auto& box : Step->Final->Boxes())
        if (std::ranges::none_of(box.Cells, [&](auto at) { return (*Step->Final)[at].IsTile(); }))
            boxes.push_back(box.Anchor);
    return boxes;
}

Subscription WinGameVisualizeStep::HurryOnTap()
{
    // Whoever else changes the time scale, as an advertisement does, keeps it.
    auto change = [](float from, float to) {
        // Acts only on the expected scale. If something has set 0, a tap is remembered, and the
        // first update that finds 1 again raises it to 3.
        if (Time::Scale() == from)
            Time::SetScale(to);
    };
    auto watch = std::make_shared<Disposables>();
    *watch += FrameLoop::Every(FramePhase::Update, [this, change] {
        // Stays set for the life of the step, so a second HurryOnTap goes on fast without another
        // tap.
        _isHurried = _isHurried || EventSystem::PrimaryWentDown();
        if (_isHurried)
            change(1, hurriedTimeScale);
    });
    *watch += Subscription([change] { change(hurriedTimeScale, 1); });
    return Subscription([watch] { watch->Clear(); });
}

Task<> WinGameVisualizeStep::Apply()
{
    auto hurry = HurryOnTap();
    auto& boxes = Board.BoardSettings().BoxController();
    auto& packages = Board.BoardSettings().PackagesController();
    auto& camera = Board.CameraController();

    auto empty = FindEmptyBoxes();
    // Empty boxes are left out of the wait; only an uncompleted box that still counts holds the
    // scene back.
    auto isPending = [&] {
        return std::ranges::any_of(boxes.GetUncompletedBoxes(),
                                   [&](auto& box) { return !std::ranges::count(empty, box.first); });
    };
    if (!co_await TryWaitWhile(isPending, CancellationToken))
        co_return;
    Board.Session().SetWinInvisibleObjectsState(false);

    // The package slides in while the empty boxes make way for it: nobody waits for either.
    packages.ShowPackages();
    camera.ChangeCamera(packagesCamera, packagesCameraPosition * camera.ScaleModifier());
    std::vector<Task<>> hidden;
    for (auto coord : empty)
        if (auto box = boxes.TryGetBox(coord))
            hidden.push_back(box->HideBox(false));
    // Boxes hide side by side, so this lasts as long as the slowest of them.
    co_await WhenAll(std::move(hidden));
    if (CancellationToken.stop_requested())
        co_return;

    auto packed = boxes.GetCompletedBoxes();
    // Handles are kept apart because the map itself is moved into the call below.
    std::vector<Handle<BoxObject>> packedBoxes;
    for (auto& [coord, box] : packed)
        packedBoxes.push_back(box);
    co_await packages.MoveBoxesToPackage(std::move(packed));
    if (CancellationToken.stop_requested())
        co_return;
    for (auto& box : packedBoxes)
        if (box)
            box->GetNode().SetActive(false);

    co_await packages.ClosePackage();
    hurry.Dispose(); // an offer takes its time
    if (CancellationToken.stop_requested())
        co_return;
    co_await Board.Session().SublevelInter();
    // Between two boards of an order the scene ends here, and the packages stay out of the bag.
    if (CancellationToken.stop_requested() || !Board.Session().IsLastSubLevel())
        co_return;
    // The earlier subscription was disposed of before the offer, so the last part needs a new one.
    hurry = HurryOnTap();
    co_await packages.PutPackagesToBag();
}

} // namespace Corvanne::Pimbrel
