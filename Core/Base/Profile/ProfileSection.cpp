/*
 * Takes a section from filled to usable: the Version it was stored with decides which migrations
 * run, then the build's own replaces it, the hook runs and those who wait are released.
 */
#include "Core/Base/Profile/ProfileSection.hpp"

#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Log.hpp"

#include <algorithm>

namespace Corvanne::Core {

using Utilities::MemberTable;

std::string ProfileSection::Name() const { return TypeName(typeid(*this)); }

void ProfileSection::Describe(MemberTable& table)
{
    table.Member("Version", &ProfileSection::Version);
    table.LeaveOut(&ProfileSection::_sectionReady);
}

std::string ProfileSection::GetBuildVersion()
{
    auto version = BuildInfo::Version();
    // A phone's build text ends in two characters that aren't part of the version.
    if (Application::Platform() == PlatformKind::Android)
        version.resize(version.size() - std::min<std::size_t>(version.size(), 2));
    // Migrate builds a Version from this text, so it has to be one that parses.
    return Utilities::Version::Parse(version) ? version : "0.0";
}

void ProfileSection::SectionLoaded(Disposables& disposers, bool justCreated)
{
    _disposers = &disposers;
    if (justCreated)
        SectionCreated();
    else
        Migrate();
    // Only after Migrate, which needs the stored stamp; if a migration throws, the old stamp
    // stays.
    Version = GetBuildVersion();
    SectionLoaded();
    _sectionReady = true;
    _sectionLoader.TrySet();
}

void ProfileSection::Migrate()
{
    auto stored = Version.empty() ? Utilities::Version() : Utilities::Version(Version);
    if (stored >= Utilities::Version(GetBuildVersion()))
        return;
    // With 1.2 stored, build 1.4 and migrations listed as 1.4, 1.2, 1.3, this runs 1.3, then 1.4.
    std::multimap<Utilities::Version, std::function<void()>> sorted; // equal versions keep their order
    for (auto& migration : Migrations())
        if (migration.version > stored)
            sorted.emplace(migration.version, std::move(migration.migrate));
    for (auto& [version, migrate] : sorted)
        migrate();
}

} // namespace Corvanne::Core
