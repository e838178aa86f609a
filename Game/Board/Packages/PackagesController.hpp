#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"

#include <vector>

namespace Corvanne::Core {
class AudioInvoker;
}

namespace Corvanne::Pimbrel {

class AudioListInvoker;
class BagObject;
class CameraController;
class PackageObject;
class ViewAssetsContainer;
struct IBoardSession;

// Packs what was won: the boxes of a board fly into its package, and after the last board of an order all packages go
// into a bag.
class PackagesController final : public Component {
public:
    // The packages of the boards so far slide in; the latest stands open.
    void ShowPackages();
    // Every box under the coordinate of its anchor cell. Ends when the last one has landed.
    Task<> MoveBoxesToPackage(std::vector<std::pair<Coord, BoxObject*>> boxes);
    Task<> ClosePackage();
    Task<> PutPackagesToBag();
    Task<> HidePackages();
    void Dispose();

    static void Describe(MemberTable& table);

private:
    void CreatePackages();
    void RemovePackages();
    Vector3 PackagePlace(int age) const; // 0 for the latest
    Task<> StartFlight(BoxObject& box, int index, int count, Vector3 target);
    Task<> CloseBag(Vector3 place);

    Handle<Node> _root;
    Handle<AudioListInvoker> _audioInvoker;
    Handle<Core::AudioInvoker> _toBagAudioInvoker, _inBagAudioInvoker;
    std::vector<Vector3> _packagePositions; // of the latest package, then of the earlier ones
    Vector3 _boxesRefillOffset{0, 0.93f, 0};
    Curve _boxesRefillCurve;
    Vector2 _packagesOriginalScale{0.5f, 0.5f}, _bagOriginalScale{0.5f, 0.5f};
    int _packageOnPackingSortingValue = 1, _packageOnClimbingSortingValue = 2;

    Need<Container> _container{this};
    Need<CameraController> _cameraController{this};
    Need<IBoardSession> _session{this};
    Need<ViewAssetsContainer> _viewAssets{this};

    std::vector<Handle<PackageObject>> _packages; // one for each board so far; the last is that of the board just won
    Handle<BagObject> _currentBag;
};

} // namespace Corvanne::Pimbrel
