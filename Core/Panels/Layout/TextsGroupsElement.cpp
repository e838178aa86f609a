/*
 * Evens out the text sizes within named groups. Elements enter a list shared by the whole program
 * when they start and leave it when they are destroyed. Enabling one makes it wait a few frames
 * and then go through its group twice: first for the smallest shown size, then to set that as
 * everyone's maximum.
 */
#include "Core/Panels/Layout/TextsGroupsElement.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(TextsGroupsElement);

namespace {

constexpr int FramesUntilLaidOut = 3;
constexpr float LargestSize = 1000;
std::vector<TextsGroupsElement*> elements;

} // namespace

void TextsGroupsElement::Describe(MemberTable& table) { table.Member("GroupName", &TextsGroupsElement::_groupName); }

void TextsGroupsElement::Started() { elements.push_back(this); }
void TextsGroupsElement::Destroyed() { std::erase(elements, this); }

void TextsGroupsElement::Enabled() { Detach(Resize()); }

Task<> TextsGroupsElement::Resize()
{
    for (int i = 0; i < FramesUntilLaidOut; ++i)
        co_await NextFrame(DestroyToken());
    // Shown sizes of 40 and 32 give 32; the result never exceeds this starting value.
    auto size = LargestSize;
    auto isInGroup = [this](auto element) { return element->GroupName() == _groupName; };
    for (auto element : elements)
        if (isInGroup(element))
            size = std::min(size, element->Text().ShownSize());
    for (auto element : elements)
        if (isInGroup(element))
            element->Text().MaxSize = size;
}

} // namespace Corvanne::Core
