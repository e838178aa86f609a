#pragma once

#include "Utilities/SafeFile.hpp"

#include <cstdlib>
#include <filesystem>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// A folder for the files of one test.
struct TemporaryFolder {
    std::filesystem::path path;

    TemporaryFolder()
    {
        auto name = (std::filesystem::temp_directory_path() / "pimbrel.XXXXXX").string();
        path = mkdtemp(name.data());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }

    void Write(std::string_view file, std::string_view content) const
    {
        Utilities::SafeFile::Write(path / file, content);
    }
    // As if the player had agreed to the terms in an earlier run: a start asks nothing.
    void AgreeToTerms() const { Write("profiles/Common.json", R"({"Gdpr": 1})"); }
};

} // namespace Corvanne::Core
