/*
 * Ties the names used in written settings to the fields of the bubble's model and its points.
 */
#include "Modules/Common/BubbleHint/BubbleHintModel.hpp"

namespace Corvanne::Pimbrel {

void Vector2Wrapper::Describe(Utilities::MemberTable& table)
{
    table.Member("X", &Vector2Wrapper::X);
    table.Member("Y", &Vector2Wrapper::Y);
}

// These names are also the keys of the remote JSON. LoadModel refuses unknown keys, so after a
// renaming here a value with the old name is dropped as a whole.
void BubbleHintModel::Describe(Utilities::MemberTable& table)
{
    using M = BubbleHintModel;
    table.Member("ContentType", &M::ContentType);
    table.Member("Text", &M::Text);
    table.Member("SpriteGUID", &M::SpriteGUID);
    table.Member("Offset", &M::Offset);
    table.Member("SpriteSize", &M::SpriteSize);
    table.Member("IsTapable", &M::IsTapable);
    table.Member("ShowTimeout", &M::ShowTimeout);
    table.Member("ShowTimeStep", &M::ShowTimeStep);
    table.Member("MinShowTime", &M::MinShowTime);
    table.Member("MaxShowTime", &M::MaxShowTime);
    table.Member("ShowLimit", &M::ShowLimit);
}

} // namespace Corvanne::Pimbrel
