#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/Prefs.hpp"

#include <concepts>
#include <memory>
#include <typeindex>

namespace Corvanne::Core {

// Shows one section of settings in the debug menu.
class IConfigSectionDrawer {
public:
    virtual ~IConfigSectionDrawer() = default;
    // True when a setting was edited. Looking at a section never changes it.
    virtual bool DrawInternal(Utilities::Prefs& prefs, ConfigSection& section) = 0;

    // One that was made for the section's class, else one that shows all its members.
    static std::unique_ptr<IConfigSectionDrawer> MakeFor(const ConfigSection& section);

    using Make = std::unique_ptr<IConfigSectionDrawer> (*)();
    static bool Register(std::type_index section, Make make);
};

// Derive from it to show a section better than a row for each member does, and make the drawer known in its .cpp:
//
//     CONFIG_SECTION_DRAWER(AudioConfigDrawer);
template <std::derived_from<ConfigSection> T>
class ConfigSectionDrawer : public IConfigSectionDrawer {
public:
    using Section = T;
    virtual bool Draw(Utilities::Prefs& prefs, T& config) = 0;

private:
    bool DrawInternal(Utilities::Prefs& prefs, ConfigSection& section) final
    {
        return Draw(prefs, static_cast<T&>(section));
    }
};

#define CONFIG_SECTION_DRAWER(Class)                                                                                   \
    [[maybe_unused]] static const bool registered##Class = ::Corvanne::Core::IConfigSectionDrawer::Register(           \
        typeid(Class::Section),                                                                                        \
        []() -> std::unique_ptr<::Corvanne::Core::IConfigSectionDrawer> { return std::make_unique<Class>(); })

} // namespace Corvanne::Core
