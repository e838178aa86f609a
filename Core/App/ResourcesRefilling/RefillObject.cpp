/*
 * Fills in the optional count beside a flying icon.
 */
#include "Core/App/ResourcesRefilling/RefillObject.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RefillObject);

void RefillObject::Describe(MemberTable& table)
{
    table.Member("Icon", &RefillObject::_icon).Required();
    table.Member("Counter", &RefillObject::_counter);
}

void RefillObject::ShowCounter(bool isShown)
{
    if (!_counter)
        return;
    // The text is set even when the counter is being hidden; a CountValue of 5 reads "x5".
    _counter->Text = "x" + std::to_string(CountValue);
    _counter->GetNode().SetActive(isShown);
}

} // namespace Corvanne::Core
