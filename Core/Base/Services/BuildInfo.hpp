#pragma once

#include "Utilities/EnumTable.hpp"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

enum class BuildType { Development, Release };
enum class Environment { Staging, Production };
enum class Distributor { Firebase, GooglePlay, AppleStore }; // Firebase hands builds to testers

constexpr auto EnumTable(BuildType) { return Utilities::OwnNames<BuildType>(); }
constexpr auto EnumTable(Environment) { return Utilities::OwnNames<Environment>(); }
constexpr auto EnumTable(Distributor) { return Utilities::OwnNames<Distributor>(); }
// Throws std::invalid_argument for a number that isn't a distributor.
bool IsStore(Distributor distributor);

// How the running build was made, from Assets/BuildInfo.json. It is read at first use and kept. A missing or broken
// file makes a development build.
class BuildInfo {
public:
    static bool IsValid();
    static const std::string& Version();
    static int Number();
    static BuildType Type();
    static Core::Environment Environment();
    static Core::Distributor Distributor();
    static const std::string& Branch();
    static const std::string& Commit();
    static const std::string& Notes();
    static std::uint64_t RunId(); // the pipeline run that made the build
    static const std::string& Actor();
    static const std::vector<std::string>& Submodules();

    // Makes this run a development build, whatever the file says.
    static void BeDevelopment();
    // For tests: takes this text for the file's.
    static void Load(std::string_view json);
    // Reads the file again at the next use.
    static void Forget();
};

} // namespace Corvanne::Core
