#pragma once

#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Tests/TemporaryFolder.hpp"

namespace Corvanne::Core {

// While it lives, the game reads its assets from here: links to those of Tests/Assets/ and to all others that are
// shipped. A test may write and remove what it likes, since whoever writes a file puts a new one in the link's place.
struct OwnAssets : TemporaryFolder {
    const std::filesystem::path shipped = Assets::Folder();

    OwnAssets()
    {
        LinkAll(shipped);
        LinkAll(_ofTests);
        Assets::SetFolder(path);
    }
    ~OwnAssets()
    {
        Assets::SetFolder(shipped);
        Templates::ForgetFiles();
    }

    void Write(const std::filesystem::path& file, std::string_view content) const
    {
        TemporaryFolder::Write(file.string(), content);
        Templates::ForgetFiles();
    }
    void Remove(const std::filesystem::path& file) const
    {
        std::filesystem::remove(path / file);
        Templates::ForgetFiles();
    }
    void Restore(const std::filesystem::path& file) const
    {
        Link(file, std::filesystem::exists(_ofTests / file) ? _ofTests : shipped);
        Templates::ForgetFiles();
    }
    // From now on everything is what players get.
    void BeAsShipped() const { LinkAll(shipped); }

private:
    const std::filesystem::path _ofTests = shipped.parent_path() / "Tests/Assets";

    void LinkAll(const std::filesystem::path& folder) const
    {
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            auto file = entry.path().lexically_relative(folder);
            entry.is_directory() ? void(std::filesystem::create_directory(path / file)) : Link(file, folder);
        }
    }
    void Link(const std::filesystem::path& file, const std::filesystem::path& folder) const
    {
        std::filesystem::remove(path / file);
        std::filesystem::create_symlink(folder / file, path / file);
    }
};

} // namespace Corvanne::Core
