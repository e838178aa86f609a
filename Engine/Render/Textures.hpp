#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Picture.hpp"

namespace Corvanne {

// All pictures in use. Small ones share textures, so that a screen full of them is drawn in a few calls.
class Textures {
public:
    // Null, and one line in the log, for a picture that can't be read.
    static std::shared_ptr<Picture> Find(const std::string& path);
    // Makes a picture ahead of its use, on another thread, at the size in pixels at which it will be shown. The task
    // ends when it is there; whoever shows the picture earlier waits for it.
    static Task<> Preload(std::string path, Vector2 pixels);
    // The same at its usual size, for whoever does not wait.
    static void Prepare(const std::string& path);

    // Draws all pictures of Assets/Art once at their usual size, in spare time, so that the first popup of a new player
    // comes as smoothly as the hundredth.
    static void WarmUp();

    // Stays until the generation changes.
    static TexturePart AddLetter(const SDL_Surface& pixels);
    static int LetterGeneration();
    // A plain white spot, for filled shapes.
    static TexturePart White();
    // A transparent one, in the place of a picture that is still to come.
    static TexturePart Nothing();

    // ---- For the renderer
    // With inBackground, pictures that are only to become sharper are made on other threads, and the frame in which
    // they arrive is left to chance.
    static void Start(SDL_Renderer* renderer, bool inBackground);
    static void BeginFrame();
    // Gives all textures back; they are made again when they are needed.
    static void Clear();
    static void Stop();

    // ---- For pictures
    static std::vector<Picture*>& All();
    static std::int64_t Frame(); // of drawing
    static bool InBackground();
    // While guests are drawn: a picture that isn't there yet comes some frames later.
    static bool IsPatient();
    static void SetPatient(bool isPatient);
    // Letters are made within the frame: guests get some in each, and leave room for the game's own.
    static bool HasRoomForLetters();
    static float CanvasScale(); // pixels that a canvas unit usually takes
    static void Work(std::packaged_task<Surface()> work, bool urgent = true);
    // Takes a picture with its transparent edge; the part that it gives is without it.
    static TexturePart Upload(const SDL_Surface& withEdge);
    static void Free(const TexturePart& part);
};

} // namespace Corvanne
