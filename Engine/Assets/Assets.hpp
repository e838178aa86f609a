#pragma once

#include "Utilities/Json.hpp"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne {

// The game's data files, by their path in the folder Assets/ ("Templates/Button.json"). A drawing may hold several
// pictures; "Art/Icons.svg:coin" is the one that it calls "coin".
class Assets {
public:
    static std::filesystem::path Folder();
    // For tests and tools: reads another folder instead.
    static void SetFolder(std::filesystem::path folder);
    // Otherwise somebody works on them, and may change them while the game runs.
    static bool AreInstalled();
    // Reads every file once, and from then on none again: an update may replace them while the game runs, and the new
    // ones are made for the new program. Another thread may do it.
    static void KeepAll();

    static std::filesystem::path PathOf(std::string_view path);
    // False for a path that leads out of the folder, whatever lies there: templates may come from other computers.
    static bool Exists(std::string_view path);
    // Throw with the path in the message if the file is missing or broken.
    static std::string Text(std::string_view path);
    static Utilities::Json Json(std::string_view path);
    // The files below a folder in a stable order, as paths in Assets/; an ending such as ".json" filters them.
    static std::vector<std::string> List(std::string_view folder, std::string_view ending = {});
};

} // namespace Corvanne
