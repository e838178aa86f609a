// Written walks look at texts by their keys, so that anybody may reword them: "says NAME KEY [VALUES]" expects the text
// in its place. A value may be a key, too: "says Play daily.challenge.play.button calendar.january 14".
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Walk/Walkthrough.hpp"

namespace Corvanne::Core {

namespace {

Task<> Says(Walkthrough::Words words)
{
    auto& key = words.at(2);
    auto& localizer = Container::Of(Walkthrough::FindText(words[1]))->Resolve<ILocalizer>();
    if (!localizer.HasTranslate(key))
        throw std::runtime_error("there is no text " + key);
    TextArguments values;
    for (std::size_t i = 3; i < words.size(); ++i)
        values.emplace_back(localizer.TranslateOrKeep(words[i]));
    Walkthrough::ExpectText(words[1], localizer.Translate(key, values));
    co_return;
}

[[maybe_unused]] const bool registered = [] {
    Walkthrough::AddCommand("says", Says);
    return true;
}();

} // namespace

} // namespace Corvanne::Core
