#pragma once

#include "Engine/Observables/Property.hpp"

#include <filesystem>
#include <string>

namespace Corvanne::Engine {

enum class PlatformKind { Android, Other };

// The running program as everybody may know it: what it takes itself for, where it keeps its files, and whether the
// player is looking at it.
class Application {
public:
    // The program takes itself for a phone.
    static PlatformKind Platform() { return PlatformKind::Android; }
    static std::string ProductName() { return "Pimbrel"; }
    static std::string Identifier() { return "com.corvanne.pimbrel"; }

    // Where everything that outlives a run is kept. Another folder has to be set before anything is read from it.
    static std::filesystem::path DataFolder();
    static void SetDataFolder(std::filesystem::path folder);

    static const Property<bool>& Focus();
    static const Property<bool>& Paused();
    // Told once, when the program is about to end.
    static Subject<>& Quitting();
    static void Quit();
    static bool IsQuitting();

    // What the window system, walkthroughs and tests tell.
    static void SetFocus(bool focus);
    static void SetPaused(bool paused);
    // Forgets subscribers, quitting and the data folder.
    static void Reset();
};

} // namespace Corvanne::Engine
