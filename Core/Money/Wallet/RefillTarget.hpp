#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>

namespace Corvanne::Core {

class RefillObject;
class RefillService;

// A place to which rewards fly.
class RefillBase : public Component {
public:
    // Every icon that arrives.
    const Subject<RefillObject&>& OnRefilled() const { return _refilled; }

protected:
    Subject<RefillObject&> _refilled;
};

// The counter of something that the player owns, such as "coins". While rewards are on their way it lags behind the
// wallet. Whenever it becomes active it shows at once what there is.
class RefillTarget : public RefillBase {
public:
    static constexpr std::string_view DefaultIcon = "Templates/UI/RefillIcon.json";

    const std::string& Currency() const { return _currency; }
    const Property<int>& CurrentCount() const { return _currentCount; }
    virtual void UpdateCurrentCount(int count);
    // The icon that flies here or waits for its flight, if there is one.
    RefillObject* RefillingObject() const;

    // Where the icons arrive, and how they look.
    Node& Place() const { return _place ? *_place : GetNode(); }
    const std::string& IconTemplate() const { return _iconTemplate; }
    // An icon has arrived.
    void Refill(RefillObject& icon);

    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);

protected:
    std::string _currency;

private:
    Handle<Label> _counter;
    Handle<Node> _place;
    std::string _iconTemplate{DefaultIcon};
    Property<int> _currentCount;
    Tween _punch;
    Need<RefillService> _service{this};
};

} // namespace Corvanne::Core
