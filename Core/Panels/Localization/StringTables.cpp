/*
 * Reads the localization files into one table per language, chooses a language and answers
 * lookups. Load has to run before a language is selected or stepped to, since it fills both the
 * tables and the list of languages. Every later change goes through Select, which stores the
 * choice and sets the observable code.
 */
#include "Core/Panels/Localization/StringTables.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Preferences.hpp"

#include <cstdlib>
#include <stdexcept>

namespace Corvanne::Core {

namespace {

constexpr char ChoiceKey[] = "Locale";

} // namespace

void StringTables::Load()
{
    _tables.clear();
    _available.clear();
    for (auto& path : Assets::List("Localization", ".json")) {
        // "Localization/en.shop.json" gives "en.shop.json" and then "en", so all files of a
        // language fill the same table.
        auto file = path.substr(path.rfind('/') + 1);
        auto& table = _tables[file.substr(0, file.find('.'))];
        for (auto& [key, text] : Assets::Json(path).items()) {
            if (!text.is_string())
                throw std::runtime_error(path + ": " + key + " has no text");
            // emplace leaves an existing entry alone, so a key that occurs in two files of one
            // language stops the load instead of depending on their order.
            if (!table.emplace(key, text.get<std::string>()).second)
                throw std::runtime_error(path + ": there is already a text for " + key);
        }
    }
    if (!_tables.contains(Fallback))
        throw std::runtime_error("There are no English texts in Assets/Localization");
    // The map is sorted, so the languages are listed and stepped through in the order of their
    // codes. One without a name shows its code.
    for (auto& [code, table] : _tables)
        _available.push_back({code, table.contains(NameKey) ? table.at(NameKey) : code});
    _selected = FirstChoice();
}

std::string StringTables::FirstChoice() const
{
    std::string language;
    for (auto variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) // the first that is set counts
        if (auto value = std::getenv(variable); language.empty() && value)
            language = value;
    // The stored choice goes before the system's language, of which "de_DE.UTF-8" leaves "de". A
    // code without a table is passed over.
    for (auto code : {Preferences::GetText(ChoiceKey), language.substr(0, 2)})
        if (_tables.contains(code))
            return code;
    return Fallback;
}

std::size_t StringTables::Index() const
{
    return static_cast<std::size_t>(std::ranges::find(_available, _selected.Value(), &Locale::Code) -
                                    _available.begin());
}

const StringTables::Locale& StringTables::Selected() const { return _available.at(Index()); }

void StringTables::Select(const std::string& code)
{
    if (!_tables.contains(code))
        throw std::invalid_argument("There is no language " + code);
    Preferences::SetText(ChoiceKey, code);
    _selected = code;
}

void StringTables::SelectPrevious()
{
    auto index = Index();
    // From the first of 4 languages this takes 4 - 1 = 3, the last. Subtracting from the unsigned
    // 0 would leave the list.
    Select(_available[(index ? index : _available.size()) - 1].Code);
}

void StringTables::SelectNext() { Select(_available[(Index() + 1) % _available.size()].Code); }

const std::string* StringTables::Find(const std::string& key, const Texts& texts) const
{
    for (auto& code : {_selected.Value(), std::string(Fallback)})
        if (auto table = texts.find(code); table != texts.end())
            if (auto text = table->second.find(key); text != table->second.end())
                return &text->second;
    return nullptr;
}

} // namespace Corvanne::Core
