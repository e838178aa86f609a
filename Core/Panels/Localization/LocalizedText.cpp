/*
 * Sets the label's text once, from the bundle above if it has the key, else from the game's texts.
 */
#include "Core/Panels/Localization/LocalizedText.hpp"

#include "Core/Panels/Localization/BundleLocalization.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(LocalizedText);

void LocalizedText::Construct()
{
    // Without a key the label keeps the text it has.
    if (Key.empty())
        return;
    auto bundle = GetNode().GetInParents<BundleLocalization>();
    // This search includes the bundle's English, which therefore comes before the game's text in
    // the selected language.
    auto own = bundle ? _localizer->Tables().Find(Key, bundle->Texts) : nullptr;
    Require<Label>().Text = own ? *own : _localizer->Translate(Key);
}

void LocalizedText::Describe(MemberTable& table) { table.Member("Key", &LocalizedText::Key); }

} // namespace Corvanne::Core
