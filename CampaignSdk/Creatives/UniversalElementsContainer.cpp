/*
 * Finds parts of a bundle in a list that is described to the member table as Elements. Both
 * searches go through it from front to back and leave it unchanged.
 */
#include "CampaignSdk/Creatives/UniversalElementsContainer.hpp"

#include <algorithm>

namespace Corvanne::Orbisk {

SCENE_COMPONENT(UniversalElementsContainer);

void UniversalElementsContainer::UniversalElement::Describe(MemberTable& table)
{
    table.Member("Id", &UniversalElement::Id);
    table.Member("Element", &UniversalElement::Element);
}

void UniversalElementsContainer::Describe(MemberTable& table)
{
    table.Member("Elements", &UniversalElementsContainer::_elements);
}

Node* UniversalElementsContainer::FindNode(std::string_view id) const
{
    // If an Id occurs twice, the first one wins; upper and lower case differ.
    auto found = std::ranges::find(_elements, id, &UniversalElement::Id);
    return found == _elements.end() ? nullptr : found->Element.Get();
}

std::vector<UniversalElementsContainer::UniversalElement>
UniversalElementsContainer::GetElements(const std::function<bool(const UniversalElement&)>& predicate) const
{
    std::vector<UniversalElement> chosen;
    // Copies the chosen entries in their order. An empty predicate throws std::bad_function_call
    // as soon as there is an element to test.
    std::ranges::copy_if(_elements, std::back_inserter(chosen), predicate);
    return chosen;
}

} // namespace Corvanne::Orbisk
