#pragma once

#include "Utilities/MemberTable.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// Lists the levels of a pack by the MD5 of their files' text: entry 0 is level 1.
struct Manifest {
    struct LevelManifest {
        std::string Hash;
        static void Describe(Utilities::MemberTable& table) { table.Member("Hash", &LevelManifest::Hash); }
    };
    std::vector<LevelManifest> Levels;
    static void Describe(Utilities::MemberTable& table) { table.Member("Levels", &Manifest::Levels); }
};

} // namespace Corvanne::Pimbrel
