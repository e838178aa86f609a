/*
 * Draws the sound settings along the categories and sounds that the code declares, filled with
 * what the config holds for them. Draw shows the general fields, lets KnownCategories build a
 * working copy, and passes each category to DrawCategory. The copy replaces the list in the config
 * after an edit and is dropped otherwise.
 */
#include "Core/App/DebugMenu/AudioConfigDrawer.hpp"

#include "Core/Base/Config/DeclaredItems.hpp"
#include "SceneUtilities/Inspector.hpp"

namespace Corvanne::Core {

CONFIG_SECTION_DRAWER(AudioConfigDrawer);

using Utilities::GUITools;
using Utilities::Inspector;

namespace {

// Every category and sound that the code knows, as it is set now.
std::vector<CategorySettings> KnownCategories(const AudioConfig& config)
{
    std::vector<CategorySettings> categories;
    // Going through the declared names fixes the result: a declared category that isn't configured
    // starts from its declared type and mode, and a configured one that is no longer declared is
    // left out.
    for (auto& [name, known] : DeclaredItems::Known().Sounds) {
        auto found = std::ranges::find(config.Categories, name, &CategorySettings::Category);
        auto& category = categories.emplace_back(
            found != config.Categories.end()
                ? *found
                : CategorySettings{name, known.Category.SoundType, known.Category.SingleMode, false, {}, {}});
        category.SoundPropertyContainers =
            EntriesFor(known.Members, category.SoundPropertyContainers, &AudioPropertyContainer::Name);
    }
    return categories;
}

} // namespace

bool AudioConfigDrawer::Draw(Utilities::Prefs&, AudioConfig& config)
{
    GUITools::Title("Default sound properties");
    bool isEdited = Inspector::DrawSimpleFields(config, {"CategorySettings"});
    GUITools::Space();
    GUITools::Title("Categories configs");
    auto categories = KnownCategories(config);
    bool areEdited = false;
    for (auto& category : categories)
        areEdited |= DrawCategory(category);
    // The whole list is written back, so one edit also stores the starting values of untouched
    // categories and drops the undeclared ones.
    if (areEdited)
        config.Categories = std::move(categories);
    return isEdited || areEdited;
}

bool AudioConfigDrawer::DrawCategory(CategorySettings& category)
{
    constexpr float indent = 10;
    GUITools::Scope scope(category.Category);
    // Foldouts are remembered in the drawer's own prefs, not in those given to Draw. A closed
    // category draws no fields, so it can't report an edit.
    if (!GUITools::DrawFoldout(category.Category, _prefs, category.Category))
        return false;
    bool isMusic = category.SoundType == AudioType::Music;
    // Music gets no row for StopOnFocusLost. The provider is left out here because it gets rows of
    // its own next.
    bool isEdited = Inspector::DrawSimpleFields(
        category, {"Category", "DefaultProvider", "SoundPropertyContainers", isMusic ? "StopOnFocusLost" : ""}, indent);
    isEdited |= Inspector::DrawSimpleFields(category.DefaultProvider, {}, indent);
    GUITools::Title("Sounds collection");
    for (auto& sound : category.SoundPropertyContainers) {
        GUITools::Scope soundScope(sound.Name);
        if (!GUITools::DrawFoldout(sound.Name, _prefs, sound.Name, indent))
            continue;
        isEdited |= Inspector::DrawSimpleFields(sound, {"Name", "Provider"}, 2 * indent);
        isEdited |= Inspector::DrawSimpleFields(sound.Provider, {}, 2 * indent);
    }
    return isEdited;
}

} // namespace Corvanne::Core
