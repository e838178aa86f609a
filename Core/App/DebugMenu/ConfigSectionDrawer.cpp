/*
 * Finds the drawer for a section of settings by its type. Drawers register a maker during static
 * initialization, and a section without one gets a row for each member.
 */
#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"

#include "SceneUtilities/Inspector.hpp"

namespace Corvanne::Core {

namespace {

// A static inside a function is built at its first use, so drawers in other .cpp files can
// register in whatever order their statics start.
std::map<std::type_index, IConfigSectionDrawer::Make>& Known()
{
    static std::map<std::type_index, IConfigSectionDrawer::Make> known;
    return known;
}

class DefaultDrawer final : public IConfigSectionDrawer {
    bool DrawInternal(Utilities::Prefs&, ConfigSection& section) override
    {
        return Utilities::Inspector::DrawSimpleFields(section.Members(), &section);
    }
};

} // namespace

std::unique_ptr<IConfigSectionDrawer> IConfigSectionDrawer::MakeFor(const ConfigSection& section)
{
    auto found = Known().find(typeid(section));
    return found == Known().end() ? std::make_unique<DefaultDrawer>() : found->second();
}

bool IConfigSectionDrawer::Register(std::type_index section, Make make)
{
    // The first maker for a section stays; a second one is ignored and gets false.
    return Known().emplace(section, make).second;
}

} // namespace Corvanne::Core
