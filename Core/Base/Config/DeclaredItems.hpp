#pragma once

#include "Core/Base/Audio/SoundId.hpp"
#include "Utilities/EnumTable.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What the code knows by name and the settings describe: all that a wallet can hold, and every sound. Each floor lists
// its enumerations in a DeclaredItems.cpp. A wallet holds these even without settings, and the debug menu offers no
// others.
struct DeclaredItems {
    using Names = std::vector<std::string>;
    struct Items {
        Names Members;
        Names Elements; // of a collection
    };
    struct SoundNames {
        AudioCategory Category;
        Names Members;
    };
    // All by the name of their enumeration.
    std::map<std::string, Items> Currencies, NonConsumables, Collections;
    std::map<std::string, SoundNames> Sounds;

    static DeclaredItems& Known();

    template <Utilities::ListedEnum E>
    static Names Of()
    {
        Names names;
        for (auto& entry : Utilities::EnumMembers<E>())
            names.emplace_back(entry.text);
        return names;
    }
    template <Utilities::ListedEnum E>
    void AddSounds()
    {
        Sounds[TypeName(typeid(E))] = {AudioCategoryOf(E{}), Of<E>()};
    }
};

// An entry for each name, in their order: the present one, or a fresh one.
template <class T>
std::vector<T> EntriesFor(const DeclaredItems::Names& names, const std::vector<T>& present,
                          std::string std::type_identity_t<T>::* key)
{
    std::vector<T> entries;
    for (auto& name : names) {
        auto found = std::ranges::find(present, name, key);
        entries.push_back(found == present.end() ? T() : *found);
        entries.back().*key = name;
    }
    return entries;
}

} // namespace Corvanne::Core
