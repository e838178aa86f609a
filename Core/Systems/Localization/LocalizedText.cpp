/*
 * Translates the key once, at injection, and writes the result into the label.
 */
#include "Core/Systems/Localization/LocalizedText.hpp"

#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

using namespace Engine;

SCENE_COMPONENT(LocalizedText);

void LocalizedText::Construct(ILocalizer& localizer)
{
    // An empty key leaves the label's own text alone.
    if (!Key.empty())
        Require<Label>().Text = localizer.Translate(Key);
}

void LocalizedText::Describe(MemberTable& table) { table.Member("Key", &LocalizedText::Key); }

} // namespace Corvanne::Core
