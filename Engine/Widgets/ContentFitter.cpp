/*
 * Sets a side whose flag is on to the size of the content along it, in the pass for that axis.
 */
#include "Engine/Widgets/ContentFitter.hpp"

namespace Corvanne {

SCENE_COMPONENT(ContentFitter);

void ContentFitter::Describe(MemberTable& table)
{
    table.Member("Width", &ContentFitter::Width);
    table.Member("Height", &ContentFitter::Height);
}

void ContentFitter::Arrange(Axis axis)
{
    if (Fits(axis))
        Layout::SetSize(GetNode(), axis, Layout::ContentSize(GetNode(), axis));
}

} // namespace Corvanne
