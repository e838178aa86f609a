#pragma once

#include "Core/Panels/Localization/StringTables.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// The texts that a bundle brings along, so that a new offer needs no new version of the game:
//
//     "BundleLocalization": { "Texts": { "en": { "sale.title": "Summer sale" }, "de": { … } } }
//
// The LocalizedTexts here and below find them by their keys. What a language lacks is taken from English.
class BundleLocalization final : public Component {
public:
    StringTables::Texts Texts;

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Core
