/*
 * Spawns one package for each board up to the current one, flies the boxes of a board into the
 * newest, closes it, and finally gathers all packages in a bag. _packages runs from the oldest to
 * the current one, so its last entry is where boxes land and where the others gather.
 * CreatePackages must have filled it before boxes fly, a package closes or the bag is packed.
 * Movements are tweens tied to the nodes they move; the bag's clip, within a time limit, decides
 * when the packing is over.
 */
#include "Game/Board/Packages/PackagesController.hpp"

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/Packages/BagObject.hpp"
#include "Game/Board/Packages/PackageObject.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"
#include "Game/Components/AudioListInvoker.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PackagesController);

namespace {

// Seconds
constexpr float DelayBetweenPackageAnimations = 0.1f;
// Counted from the start of a box's flight, it has shrunk after 0.455 seconds, reached its x after
// 0.5 and its height after 0.65, so the last 0.15 seconds are a straight fall.
constexpr float MovingBoxToPackageDurationY = 0.65f, MovingBoxToPackageDurationX = 0.5f, PackingScaleDuration = 0.455f;
constexpr float DelayBetweenBoxAnimations = 0.2f;
constexpr float ClimbingDelay = 0.9f; // until a package that goes into the bag is drawn behind the bag's front
constexpr float SlidingDuration = 0.5f;
constexpr float BagTimeLimit = 10;

constexpr float PackedBoxScale = 0.62f;
constexpr float SlidingWay = 15;

// How many of the last boxes land without shaking the package.
int QuietBoxes(int count) { return count < 2 ? 0 : count < 6 ? 1 : 2; }

} // namespace

void PackagesController::Describe(MemberTable& table)
{
    table.Member("Root", &PackagesController::_root).Required();
    table.Member("AudioInvoker", &PackagesController::_audioInvoker).Required();
    table.Member("ToBagAudioInvoker", &PackagesController::_toBagAudioInvoker).Required();
    table.Member("InBagAudioInvoker", &PackagesController::_inBagAudioInvoker).Required();
    table.Member("PackagePositions", &PackagesController::_packagePositions);
    table.Member("BoxesRefillOffset", &PackagesController::_boxesRefillOffset);
    table.Member("BoxesRefillCurve", &PackagesController::_boxesRefillCurve);
    table.Member("PackagesOriginalScale", &PackagesController::_packagesOriginalScale);
    table.Member("BagOriginalScale", &PackagesController::_bagOriginalScale);
    table.Member("PackageOnPackingSortingValue", &PackagesController::_packageOnPackingSortingValue);
    table.Member("PackageOnClimbingSortingValue", &PackagesController::_packageOnClimbingSortingValue);
}

// ---- The packages come and go

void PackagesController::ShowPackages()
{
    CreatePackages();
    for (auto& package : _packages) {
        auto& node = package->GetNode();
        auto place = node.LocalPosition();
        // The place was read beforehand, so the slide ends where CreatePackages put the package.
        node.SetLocalPosition(place - Vector3{0, SlidingWay});
        Tweens::MoveLocalTo(node, place, SlidingDuration).Target(node);
    }
}

void PackagesController::CreatePackages()
{
    // Clearing first keeps a repeated call from piling new packages on the old ones.
    RemovePackages();
    float scale = _cameraController->ScaleModifier();
    // The session counts boards from 1: at 3 the loop makes packages 0, 1 and 2 with ages 2, 1 and
    // 0, and the last is the current one.
    int current = _session->CurrentSubLevel() - 1;
    for (int i = 0; i <= current; ++i) {
        auto& node = Templates::Spawn(_viewAssets->GetPackageView(_session->CurrentMode()), _root, _container);
        node.SetWorldPosition(PackagePlace(current - i));
        node.SetLocalScale(_packagesOriginalScale * scale);
        auto& package = node.Require<PackageObject>();
        package.Initialize(i == current, DestroyToken());
        _packages.emplace_back(package);
    }
}

Vector3 PackagesController::PackagePlace(int age) const
{
    // Packages older than the list is long share its last place: with three positions, ages 0 to 3
    // take places 0, 1, 2 and 2. The list needs at least one entry, or at() throws.
    auto index = std::min(static_cast<std::size_t>(age), _packagePositions.size() - 1);
    return _packagePositions.at(index) * _cameraController->ScaleModifier();
}

Task<> PackagesController::HidePackages()
{
    // They fall faster and faster.
    co_await Tweens::Value(0, 1, SlidingDuration, [this](float value) {
        // The value serves as a speed, up to 90 units a second, and the frame time keeps the fall
        // independent of the frame rate. If the value rises evenly, half a second makes about 22.5
        // units.
        for (auto& package : _packages)
            package->GetNode().SetLocalPosition(package->GetNode().LocalPosition() -
                                                Vector3{0, 90 * value * Time::Delta()});
    }).Target(*this);
    RemovePackages();
}

void PackagesController::Dispose()
{
    RemovePackages();
    // RemovePackages leaves the bag alone, so it is ended here.
    if (_currentBag)
        _currentBag->GetNode().Destroy();
}

void PackagesController::RemovePackages()
{
    for (auto& package : _packages)
        if (package)
            package->GetNode().Destroy();
    _packages.clear();
}

// ---- The boxes of a board fly into its package

Task<> PackagesController::MoveBoxesToPackage(std::vector<std::pair<Coord, BoxObject*>> boxes)
{
    int count = static_cast<int>(boxes.size());
    auto target = PackagePlace(0) + _boxesRefillOffset * _cameraController->ScaleModifier();
    // Row by row, in the order in which the rows turn up; in each the box nearest to the package goes first.
    std::vector<std::vector<BoxObject*>> rows;
    std::vector<int> heights;
    for (auto& [coord, box] : boxes) {
        // A height not met before gives an index equal to the size and opens a new row. Boxes at Y
        // 4, 4, 2, 4 make a row of three and a row of one.
        auto row = std::ranges::find(heights, coord.Y) - heights.begin();
        if (row == std::ssize(heights)) {
            heights.push_back(coord.Y);
            rows.emplace_back();
        }
        rows[static_cast<std::size_t>(row)].push_back(box);
        // Each box lowers the one target that all share, so it is final only after this loop:
        // heights 2 and 3 lower it by 5.
        target.y -= box->GetBoxHeight();
    }
    // The viewport runs from 0 at the left to 1 at the right. Turning the rows round puts the
    // nearest box first only if the caller lists each row from left to right.
    bool isOnTheRight = _cameraController->Camera().WorldToViewport(target).x > 0.5f;
    std::vector<Task<>> flights;
    for (auto& row : rows) {
        if (isOnTheRight)
            std::ranges::reverse(row);
        // The number of flights so far is the box's index across all rows, so the delays run on
        // from one row to the next: 0, 0.2, 0.4 seconds.
        for (auto box : row)
            flights.push_back(StartFlight(*box, static_cast<int>(flights.size()), count, target));
    }
    co_await WhenAll(std::move(flights));
}

// This is no coroutine: all the tweens exist when it returns. The task it gives back is that of
// the vertical flight, which outlasts the shrinking and the sideways flight, so waiting for it
// covers them too.
Task<> PackagesController::StartFlight(BoxObject& box, int index, int count, Vector3 target)
{
    auto& node = box.GetNode();
    // The callbacks keep a copy of this handle and test it, since the package may be gone before a
    // delayed box arrives.
    Handle<PackageObject> package = _packages.back();
    float delay = static_cast<float>(index) * DelayBetweenBoxAnimations, startY = node.WorldPosition().y;

    box.StandUp(delay, MovingBoxToPackageDurationY);
    Tweens::ScaleTo(node, PackedBoxScale, PackingScaleDuration).Ease(Ease::QuadIn).Delay(delay).Target(node);
    // Sideways and vertical flight differ in curve and duration, so each writes its own coordinate
    // and reads the other afresh; otherwise they would undo each other's steps.
    Tweens::Change([&node] { return node.WorldPosition().x; },
                   [&node](float x) { node.SetWorldPosition({x, node.WorldPosition().y, node.WorldZ()}); }, target.x,
                   MovingBoxToPackageDurationX)
        .Ease(_boxesRefillCurve)
        .Delay(delay)
        .Target(node);
    return Tweens::Value(startY, target.y, MovingBoxToPackageDurationY,
                         [&node, &box, package](float y) {
                             node.SetWorldPosition({node.WorldPosition().x, y, node.WorldZ()});
                             if (package)
                                 box.HidePackagedParts(package->PackagedPoint());
                         })
        .Ease(Ease::QuadIn)
        .Delay(delay)
        .Target(node)
        .OnStart([this, index, count] { _audioInvoker->InvokeAudioSpecial(count, index); })
        .OnComplete([this, package, index, count] {
            _inBagAudioInvoker->InvokeAudio();
            // Every landing sounds, but the last ones don't bounce: of 5 boxes, indexes 0 to 3 do
            // and 4 doesn't; of 6, indexes 4 and 5 stay quiet. A single box does bounce.
            if (package && index + 1 + QuietBoxes(count) <= count)
                Detach(package->ShowPlaced());
        })
        .Wait(DestroyToken(), OnCancel::KillAndThrow);
}

Task<> PackagesController::ClosePackage()
{
    // Shadow and grouping are settled before the clip starts, so the package closes as one
    // picture.
    Handle<PackageObject> package = _packages.back();
    package->ChangeShadow();
    package->Group(0);
    co_await package->ShowClosing();
    co_await TryDelay(DelayBetweenPackageAnimations, DestroyToken());
}

// ---- The packages of an order go into the bag

Task<> PackagesController::PutPackagesToBag()
{
    auto place = _packages.back()->GetNode().LocalPosition(); // they gather at the last one
    int count = static_cast<int>(_packages.size());
    _toBagAudioInvoker->InvokeAudio();
    for (int i = 0; i < count; ++i) {
        auto& package = *_packages[static_cast<std::size_t>(i)];
        auto& node = package.GetNode();
        auto start = node.LocalPosition();
        auto end = start;
        // The last package only rises a little and the first only moves sideways. One between
        // them, at height 1 with the first at 0 and the last at 2, goes to 0 + 0.5 + 0.1 = 0.6.
        // The first one's height can still be read after its tween was made, because that changes
        // only x.
        if (i == count - 1)
            end.y += 0.25f;
        else if (i == 0)
            end.x = place.x;
        else
            end = {place.x, _packages[0]->GetNode().LocalPosition().y + (place.y - start.y) / 2 + 0.1f, start.z - 0.1f};
        float delay = static_cast<float>(i) * DelayBetweenPackageAnimations;
        // The clip of a package starts at its delay and the movement 0.1 seconds later: for the
        // third, at 0.2 and 0.3.
        Tweens::MoveLocalTo(node, end, 1).Delay(delay + DelayBetweenPackageAnimations).Target(node);

        package.Group(_packageOnClimbingSortingValue);
        // This time isn't staggered: all packages change their drawing order together. The
        // callback holds a plain reference, so the timer is tied to the package's node.
        Tweens::After(ClimbingDelay, [this, &package] { package.Group(_packageOnPackingSortingValue); }).Target(node);
        Tweens::After(delay, [&package] { Detach(package.ShowMoveInBag()); }).Target(node);
    }
    // The bag appears at once, while the packages are still on their way, and nothing here waits
    // for their tweens.
    co_await CloseBag(place);
}

Task<> PackagesController::CloseBag(Vector3 place)
{
    auto& node = Templates::Spawn(_viewAssets->GetBagView(_session->CurrentMode()), _root, _container);
    _currentBag = node.Require<BagObject>();
    node.SetLocalPosition(place);
    node.SetLocalScale(_bagOriginalScale * _cameraController->ScaleModifier());
    _currentBag->Initialize(_cameraController->ScaleModifier());

    CompletionSource<> closed;
    // Subscribed before the wait begins, so the news can't slip past.
    auto closing = _currentBag->BagAnimator().OnBagAnimationFinished().Subscribe([closed] { closed.TrySet(); });
    // Either the end of this component or the timer cancels the wait, whichever comes first.
    LinkedCancellation limit({DestroyToken()});
    auto timer = Tweens::After(BagTimeLimit, [&limit] { limit.Cancel(); }).Target(*this);
    bool isClosed = co_await TryWaitFor(closed.GetTask(), limit.Token());
    // The timer's callback refers to the local limit, so it must not outlive this call.
    timer.Kill();
    // The wait also fails when the component is destroyed, which is no error. After a timeout the
    // task still ends normally, so the caller goes on.
    if (!isClosed && IsAlive())
        Log::Error(fmt::format("The bag has not closed within {} seconds; its clip must call OnCloseAnimationEvent",
                               BagTimeLimit));
}

} // namespace Corvanne::Pimbrel
