/*
 * Translates the key once, on construction; with an empty key the label keeps its text and isn't
 * even looked up.
 */
#include "Core/App/Localization/LocalizedText.hpp"

#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(LocalizedText);

void LocalizedText::Construct()
{
    if (!Key.empty())
        Require<Label>().Text = _localizer->Translate(Key);
}

void LocalizedText::Describe(MemberTable& table) { table.Member("Key", &LocalizedText::Key); }

} // namespace Corvanne::Core
