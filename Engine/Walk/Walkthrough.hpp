#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Math/Vector.hpp"

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne {

class Label;
class Node;

// Plays a written walk through the running program by touches and keys, with stepped time, and looks at what is there.
// One command a line; # begins a comment. A target is a node's name, a component's class, "cell X,Y" or "point X,Y"
// (of the 1080 wide canvas, from its middle). "NAME of NAME" is a node inside another. "gui LABEL" is the first control
// of the debug windows that can be pressed and whose label begins so.
//
//     needs OPTIONS (at the top: what Tools/walk starts the program with, such as --debug, --editor or --size 768x1024)
//     as-shipped (at the top of a walk in Tests/: without the assets of its own in Tests/Assets/)
//     wait SECONDS                wait-for NAME [SECONDS]
//     expect NAME                 expect-not NAME (or gui LABEL)
//     tap TARGET                  drag TARGET to TARGET       right-tap TARGET   shot FILE.png
//     hold TARGET                 move TARGET                 release            focus off|on
//     type WORDS                  key NAME (back, return, delete, left, f8, a, 1, ctrl+v …)
//     text NAME has WORDS (the game's command "says" asks for a text by its key)          frames-of SECONDS
//     start-again [without OPTION] (after being killed, at the hour of the first start: the next day needs an advance)
//     expect-quit (the line before ended the game; only start-again can follow)
//     advance SECONDS (the clock alone)                       open-link ADDRESS  online off|on
//     write FILE WORDS (into the data folder, as somebody trying out settings may do)
//     resize WIDTHxHEIGHT (the window; a shot shows only what its first size has room for)
//     insets LEFT BOTTOM RIGHT TOP (what a camera hole or rounded corners cover, in hundredths of the screen)
//     unfold (whatever is folded in the debug windows)    expect-gui-fits (they are broad enough for all they show)
//     expect-texts-fit (no text so far was too long for its place; Tools/walk warns of each)
//     remember       expect-unchanged [but MEMBER] (no member of a file since then, and the log was silent)
//     expect-smooth MILLISECONDS (no frame since the last such line took longer)
//     expect-sent WORDS (a line that this run wrote into Logs/Analytics.jsonl has them all)
//
// A game adds commands and targets of its own (solve, cell).
class Walkthrough {
public:
    using Words = std::vector<std::string>;
    // A command runs as a flow while frames go by; it fails by throwing.
    using Command = std::function<Task<>(Words words)>;
    // Answers where on the screen a target stands, in pixels, or nothing if the words are not such a target.
    using Target = std::function<std::optional<Vector2>(const Words& words)>;

    static void AddCommand(std::string name, Command command);
    static void AddTarget(std::string name, Target target);

    // True if every line held. Shots are written beside the file unless their path says otherwise.
    static bool Play(const std::filesystem::path& file, int firstLine = 1);

    // For commands of a game.
    static Vector2 Find(const Words& words);
    static Vector2 MiddleOf(const Node& node); // on the screen, in pixels
    static const Label& FindText(const std::string& name);
    static void ExpectText(const std::string& name, const std::string& part);
    static Task<> Tap(Vector2 place, int finger = 0);
    static Task<> Drag(Vector2 from, Vector2 to);
    // As if the system had killed the game and the player had started it again. The present command begins once more:
    // it can leave a note in the environment. From OutliveQuitting on the same happens whenever the game quits by
    // itself.
    [[noreturn]] static void StartAgain();
    static void OutliveQuitting();
    // After such a start the clock goes on from where it was. To be called before the game looks at it.
    static void SetClock();
};

} // namespace Corvanne
