#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>

namespace Corvanne::Core {

class RefillObject;
class RefillService;

// A place to which rewards fly.
class RefillBase : public Component {
public:
    // Every icon that has arrived, before it disappears.
    const Subject<RefillObject&>& OnRefilled() const { return _refilled; }

protected:
    Subject<RefillObject&> _refilled;
};

// The counter of something that the player owns, such as "coins". While rewards are on their way it lags behind the
// wallet. Whenever it becomes active it shows at once what there is.
class RefillTarget : public RefillBase {
public:
    std::string Currency;
    Handle<Label> Counter;

    RefillTarget();
    ~RefillTarget() override;

    int CurrentCount() const { return _currentCount; }
    virtual void UpdateCurrentCount(int count);
    // The icon that flies here, if there is one.
    RefillObject* RefillingObject() const { return _refillingObject; }

    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);

private:
    friend class RefillService;

    int _currentCount = 0;
    Handle<RefillObject> _refillingObject;
    Need<RefillService> _service{this};
};

} // namespace Corvanne::Core
