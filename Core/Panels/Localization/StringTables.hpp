#pragma once

#include "Engine/Observables/Property.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

// The texts of the game in all its languages. The files of a language begin with its code ("en.json", "en.shop.json")
// and hold one text for each key; what a language lacks is taken from English. The player's choice outlives the run.
class StringTables {
public:
    struct Locale {
        std::string Code;
        std::string Name; // as its speakers call it
    };
    using Texts = std::map<std::string, std::map<std::string, std::string>>; // by the language's code and the key
    static constexpr char NameKey[] = "language.name";

    void Load();
    const std::vector<Locale>& Available() const { return _available; }
    const Locale& Selected() const;
    const Property<std::string>& SelectedCode() const { return _selected; }
    void Select(const std::string& code);
    // Goes round: after the last language comes the first.
    void SelectPrevious();
    void SelectNext();

    // Null if there is no text of that key.
    const std::string* Find(const std::string& key) const { return Find(key, _tables); }
    // The same among texts that don't belong to the game.
    const std::string* Find(const std::string& key, const Texts& texts) const;

private:
    static constexpr char Fallback[] = "en";
    std::string FirstChoice() const;
    std::size_t Index() const;

    Texts _tables;
    std::vector<Locale> _available;
    Property<std::string> _selected{std::string(Fallback)};
};

} // namespace Corvanne::Core
