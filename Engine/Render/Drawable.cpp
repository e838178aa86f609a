/*
 * Tells the member table which fields scene data holds, with the base's entries before a graphic's
 * own.
 */
#include "Engine/Render/Graphic.hpp"

namespace Corvanne {

void Drawable::Describe(MemberTable& table) { table.Member("Masked", &Drawable::Masked); }

void Graphic::Describe(MemberTable& table)
{
    Drawable::Describe(table);
    table.Member("Color", &Graphic::Color);
    table.Member("RaycastTarget", &Graphic::RaycastTarget);
}

} // namespace Corvanne
