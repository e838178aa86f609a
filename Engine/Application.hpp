#pragma once

#include "Engine/Observables/Property.hpp"

#include <filesystem>
#include <functional>
#include <string>

namespace Corvanne {

enum class PlatformKind { Android, IPhone, Other };

struct ApplicationOptions {
    std::string Title = "Pimbrel";
    std::string FirstPicture;  // a screen-filling one is made while the driver starts, which takes about as long
    int Width = 0, Height = 0; // of the window; 0 takes what fits the display
    float Shape = 9.f / 16;    // width by height of a window that fits the display
    // Width by height of the narrowest and the broadest picture; in any other window there is a border. From the
    // longest phone to the broadest tablet, unless a tool for the desk says otherwise.
    float Narrowest = 9.f / 21, Broadest = 3.f / 4;
    bool Offscreen = false;   // draws without a display
    bool SteppedTime = false; // the clock moves only by what Frame is told, and every run gives the same pictures
    std::filesystem::path DataFolder; // empty takes the player's own
};

// The running program as everybody may know it: what it takes itself for, where it keeps its files, and whether the
// player is looking at it.
class Application {
public:
    // Opens the window and everything that plays frames. Throws with one line that says why if it can't.
    static void Start(const ApplicationOptions& options = {});
    // Ends what still runs and closes the window.
    static void Stop();
    // Plays frames in real time until Quit.
    static void Run();
    // Plays one frame of that length: events, the phases of the frame, drawing, debug windows.
    static void Frame(double seconds = 1.0 / 60);

    // The program takes itself for a phone. Tests may try another kind.
    static PlatformKind Platform();
    static void SetPlatform(PlatformKind platform);
    // What the player's machine and its system are called, for letters to the makers.
    static std::string DeviceModel();
    static std::string SystemDescription();
    static void SetDevice(std::string model, std::string system);
    static std::string ProductName() { return "Pimbrel"; }
    static std::string Identifier() { return "com.corvanne.pimbrel"; }
    static std::string Version(); // "1.8.0"
    // Made at random at the first run in this data folder.
    static std::string DeviceId();
    // Shows a page in the player's browser; a run without a display only notes it in the log.
    static void OpenAddress(const std::string& address);
    // Tells the player something in a window of the system's own, for when the game can show nothing itself, and waits
    // until it has been read. A run without a display only notes it in the log.
    static void Alert(const std::string& message);

    // Reminds a player who is looking at something else, by the desktop's own notifications. A click on it brings the
    // game to the front, after "opened".
    static void Notify(const std::string& title, const std::string& text, std::function<void()> opened);
    static void ComeToFront();

    // The text that the player copied, here or in another program.
    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    // Where everything that outlives a run is kept. Another folder has to be set before anything is read from it.
    static std::filesystem::path DataFolder();
    static void SetDataFolder(std::filesystem::path folder);

    // The link that last brought the player into the game; empty for none.
    static const Property<std::string>& Link();
    static void OpenLink(const std::string& link);

    static const Property<bool>& Focus();
    static const Property<bool>& Paused();
    // Told about once a second while the game is out of sight and plays no frames.
    static Subject<>& Resting();
    // Told once, when the program is about to end.
    static Subject<>& Quitting();
    static void Quit();
    static bool IsQuitting();

    // What the window system, walkthroughs and tests tell.
    static void SetFocus(bool focus);
    static void SetPaused(bool paused);
    // Forgets subscribers, quitting, the data folder and what tests have set.
    static void Reset();
};

} // namespace Corvanne
