/*
 * Packs pictures and letters into textures and decides when they go again. Find keeps one Picture
 * for a path; pixels come in through Upload or AddLetter, and Put finds them a spot on a shared
 * page or gives them a texture of their own. BeginFrame opens a frame: it renews the guests'
 * allowance, drops what was long unused and clears pages beyond the limits. All of this shares one
 * state without a lock, so it belongs to a single thread; only the queue of the Workshop is
 * guarded.
 */
#include "Engine/Render/Textures.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Screen.hpp"

#include <SDL2/SDL.h>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Corvanne {

namespace {

constexpr int PageSize = 1024;
constexpr int LargestShared = 400; // pictures with a longer side get a texture of their own
constexpr int MostPages = 24, MostLetterPages = 8;
constexpr int KeepFrames = 1800;          // half a minute
constexpr int MostLetterPixels = 400'000; // of guests, in a frame
constexpr int MostLargeLetters = 100;
constexpr int KeepLetterFrames = 60; // before guests may have all of them thrown out once more

// A texture that many small pictures share, filled row by row. It starts anew when the last of them has been given
// back.
struct Page {
    SDL_Texture* texture;
    // Where the next picture goes, and the tallest one so far in the current row.
    int x = 0, y = 0, rowHeight = 0;
    int pictures = 0;

    std::optional<SDL_Point> Place(int width, int height)
    {
        if (pictures == 0)
            x = y = rowHeight = 0;
        // At x 900 a picture 200 wide would end at 1100, beyond 1024, so it opens a new row below
        // the tallest of this one.
        if (x + width > PageSize) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        // A refusal leaves the position at the new row, where a lower picture may still fit.
        if (y + height > PageSize)
            return std::nullopt;
        SDL_Point place{x, y};
        x += width;
        rowHeight = std::max(rowHeight, height);
        ++pictures;
        return place;
    }
};

// Threads that make pictures.
class Workshop {
public:
    void Add(std::packaged_task<Surface()> work, bool urgent)
    {
        std::lock_guard lock(_mutex);
        // The threads start with the first work, so a workshop without any costs none.
        while (_threads.size() < 3)
            _threads.emplace_back([this](std::stop_token stop) { Run(stop); });
        // Among urgent works the latest comes first.
        urgent ? _works.push_front(std::move(work)) : _works.push_back(std::move(work));
        _changed.notify_one();
    }

private:
    void Run(std::stop_token stop)
    {
        std::unique_lock lock(_mutex);
        // After a stop request the wait still returns true while works are left: the threads empty
        // the queue before they end, and destroying the workshop takes that long.
        while (_changed.wait(lock, stop, [this] { return !_works.empty(); })) {
            auto work = std::move(_works.front());
            _works.pop_front();
            // Unlocked while it works, so that others can add and take. What a work throws goes
            // into its future and doesn't end the thread.
            lock.unlock();
            work();
            lock.lock();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::deque<std::packaged_task<Surface()>> _works;
    std::vector<std::jthread> _threads; // last: they end before the rest does
};

struct TexturesState {
    SDL_Renderer* renderer = nullptr;
    bool inBackground = false;
    bool isPatient = false;
    std::int64_t frame = 0;
    std::vector<Page> pages;
    // Letters stay until all are thrown out; among pictures they would keep their pages from starting anew.
    std::vector<Page> letterPages;
    std::vector<SDL_Texture*> largeLetters;
    int letterPixels = 0; // of guests, in this frame
    bool isLetterMissing = false;
    // Starts one whole wait in the past, so that a letter missing in the very first frames can
    // already make room.
    std::int64_t madeRoom = -KeepLetterFrames; // the frame in which a missing one had all others thrown out
    int generation = 1;
    TexturePart white, nothing;
    std::unordered_map<std::string, std::shared_ptr<Picture>> pictures;
    std::unordered_map<std::string, Utilities::Json> slices; // by folder
    std::unique_ptr<Workshop> workshop = std::make_unique<Workshop>();
};

TexturesState& TheTextures()
{
    static TexturesState state;
    return state;
}

SDL_Texture* NewTexture(int width, int height)
{
    auto texture =
        SDL_CreateTexture(TheTextures().renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture)
        throw std::runtime_error(fmt::format("No texture of {} x {} pixels: {}", width, height, SDL_GetError()));
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

TexturePart Put(const SDL_Surface& withEdge, std::vector<Page>& pages)
{
    // The size includes one pixel of edge on each side, which the part leaves out: 102 x 52 pixels
    // at {0, 0} of a page give a part of 100 x 50 whose Uv starts at 1/1024.
    int width = withEdge.w, height = withEdge.h;
    auto part = [&](SDL_Texture* texture, SDL_Point at, float textureWidth, float textureHeight) {
        SDL_Rect place{at.x, at.y, width, height};
        SDL_UpdateTexture(texture, &place, withEdge.pixels, withEdge.pitch);
        return TexturePart{texture,
                           {(at.x + 1) / textureWidth, (at.y + 1) / textureHeight, (width - 2) / textureWidth,
                            (height - 2) / textureHeight},
                           {static_cast<float>(width - 2), static_cast<float>(height - 2)}};
    };
    // The edge counts here: 398 pixels and their edge still share. A texture of its own is entered
    // in no list, so the caller has to see to its end.
    if (std::max(width, height) > LargestShared)
        return part(NewTexture(width, height), {0, 0}, static_cast<float>(width), static_cast<float>(height));
    for (auto& page : pages)
        if (auto place = page.Place(width, height))
            return part(page.texture, *place, PageSize, PageSize);
    auto& page = pages.emplace_back(NewTexture(PageSize, PageSize));
    // A fresh page has room for anything up to LargestShared, so this place is there.
    return part(page.texture, *page.Place(width, height), PageSize, PageSize);
}

void ClearLetters()
{
    auto& state = TheTextures();
    for (auto& page : state.letterPages)
        SDL_DestroyTexture(page.texture);
    for (auto texture : state.largeLetters)
        SDL_DestroyTexture(texture);
    state.letterPages.clear();
    state.largeLetters.clear();
    // Tells whoever keeps parts of letters that their textures are gone.
    ++state.generation;
}

// The few pictures in it that are still shown are made anew: all at once would take longer than a frame.
void RemoveLeastShownPage()
{
    auto& state = TheTextures();
    std::map<SDL_Texture*, int> shown;
    for (auto picture : Textures::All())
        picture->CountShown(shown);
    // A page that no picture counted gets a 0 from the map and so goes first.
    auto least = std::ranges::min_element(state.pages, {}, [&](auto& page) { return shown[page.texture]; });
    auto texture = least->texture;
    // Pictures let go of the texture before it is destroyed; the two spots below are emptied, and
    // Spot makes them again when asked.
    for (auto picture : Textures::All())
        picture->Leave(texture);
    for (auto spot : {&state.white, &state.nothing})
        if (spot->Texture == texture)
            *spot = {};
    SDL_DestroyTexture(texture);
    state.pages.erase(least);
}

TexturePart Spot(TexturePart& spot, Uint32 color)
{
    if (!spot) {
        Surface pixels(SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32));
        SDL_FillRect(pixels.get(), nullptr, color);
        auto part = Textures::Upload(*pixels);
        // Of the 4 x 4 pixels the part holds the inner 2 x 2. A Uv without width or height at
        // their centre gives a shape of any size the same colour throughout, with no neighbour on
        // the page blended in.
        spot = {part.Texture, {part.Uv.x + part.Uv.width / 2, part.Uv.y + part.Uv.height / 2, 0, 0}, {}};
    }
    return spot;
}

// What the list beside the picture says of its borders.
Sprite::Borders BordersOf(const std::string& path)
{
    // "Art/UI/coin.svg" is looked up as "coin.svg" in "Art/UI/slices.json".
    auto slash = path.rfind('/');
    auto folder = path.substr(0, slash == path.npos ? 0 : slash + 1);
    // A folder without a list keeps its empty entry, so the files are asked once for it.
    auto [known, isNew] = TheTextures().slices.try_emplace(folder);
    if (isNew && Assets::Exists(folder + "slices.json"))
        known->second = Assets::Json(folder + "slices.json");
    auto own = known->second.find(path.substr(folder.size()));
    if (own == known->second.end())
        return {};
    std::array<float, 4> sides{};
    Utilities::JsonReader(folder + "slices.json").ReadAt("Border", own->at("Border"), sides);
    return {sides[0], sides[1], sides[2], sides[3]};
}

} // namespace

std::shared_ptr<Picture> Textures::Find(const std::string& path)
{
    // The entry is there before the file is read. If reading fails it stays null, and later calls
    // return that without another try or log line until Stop empties the table.
    auto [known, isNew] = TheTextures().pictures.try_emplace(path);
    if (isNew) {
        try {
            known->second =
                std::make_shared<Picture>(std::make_shared<PictureSource>(path, Assets::Text(path)), BordersOf(path));
        } catch (...) {
            Log::Exception(std::current_exception(), "A picture is missing");
        }
    }
    return known->second;
}

Task<> Textures::Preload(std::string path, Vector2 pixels)
{
    // Holding the picture here keeps it alive across the frames, even if the table is emptied
    // meanwhile.
    auto picture = Find(path);
    if (!picture || !Renderer::IsRunning())
        co_return;
    picture->Prepare(pixels);
    // Ends with the renderer too, or a task could wait for a picture that nobody makes any more.
    while (Renderer::IsRunning() && picture->IsPreparing()) {
        co_await NextFrame();
        picture->Arrive(false);
    }
}

void Textures::Prepare(const std::string& path)
{
    if (auto picture = Find(path))
        picture->Prepare(picture->NaturalSize() * CanvasScale());
}

void Textures::WarmUp()
{
    // Path and scale are copied into the work, which runs later on another thread. The width is at
    // least 1, also for a picture that would round to 0.
    for (auto& path : Assets::List("Art", ".svg"))
        Work(std::packaged_task<Surface()>([path, scale = CanvasScale()] {
                 PictureSource source(path, Assets::Text(path));
                 return source.Make(std::max(static_cast<int>(std::lround(source.Size().x * scale)), 1));
             }),
             false);
    // Queued behind the pictures, though the last of them may still be in the making on other
    // threads when it begins.
    Work(std::packaged_task<Surface()>([] {
             PictureSource::TidyCache();
             return Surface();
         }),
         false);
}

TexturePart Textures::AddLetter(const SDL_Surface& pixels)
{
    auto& state = TheTextures();
    if (state.isPatient)
        state.letterPixels += pixels.w * pixels.h;
    // Put hands the pixels over as they are, so they must have the format of its textures.
    Surface converted(SDL_ConvertSurfaceFormat(const_cast<SDL_Surface*>(&pixels), SDL_PIXELFORMAT_RGBA32, 0));
    auto part = Put(*WithEdge(*converted), state.letterPages);
    // Not on a letter page means that Put gave it a texture of its own, which ClearLetters must be
    // able to find.
    if (std::ranges::find(state.letterPages, part.Texture, &Page::texture) == state.letterPages.end())
        state.largeLetters.push_back(part.Texture);
    return part;
}

int Textures::LetterGeneration() { return TheTextures().generation; }

TexturePart Textures::White() { return Spot(TheTextures().white, 0xFFFFFFFF); }
TexturePart Textures::Nothing() { return Spot(TheTextures().nothing, 0); }

void Textures::Start(SDL_Renderer* renderer, bool inBackground)
{
    TheTextures().renderer = renderer;
    TheTextures().inBackground = inBackground;
}

void Textures::BeginFrame()
{
    auto& state = TheTextures();
    state.letterPixels = 0;
    // The first sweep comes at frame 2100 and drops what was last used before about frame 300. It
    // runs over a copy of the list.
    if (++state.frame % 300 == 0)
        for (auto picture : state.frame > KeepFrames ? All() : std::vector<Picture*>())
            picture->DropUnused(state.frame - KeepFrames);
    // At most one page goes in a frame, which spreads the work of making its pictures again.
    if (state.pages.size() > MostPages)
        RemoveLeastShownPage();
    // Guests that fill the room again and again do without some letters meanwhile.
    bool makesRoom = std::exchange(state.isLetterMissing, false) && state.frame > state.madeRoom + KeepLetterFrames;
    // After a clearing in frame 470 the next for a missing letter can come in frame 531. A wish
    // that comes too early is forgotten and has to be made again through HasRoomForLetters.
    if (makesRoom)
        state.madeRoom = state.frame;
    if (makesRoom || state.letterPages.size() > MostLetterPages)
        ClearLetters();
}

void Textures::Clear()
{
    auto& state = TheTextures();
    // Pictures go first, while the pages are still listed: Free would take a texture that isn't
    // listed for one of its own and destroy it a second time.
    for (auto picture : All())
        picture->DropUnused(std::numeric_limits<std::int64_t>::max());
    for (auto& page : state.pages)
        SDL_DestroyTexture(page.texture);
    state.pages.clear();
    state.white = state.nothing = {};
    ClearLetters();
}

void Textures::Stop()
{
    Clear();
    // The old workshop finishes its queue and joins its threads here, before the pictures and
    // lists below are emptied.
    TheTextures().workshop = std::make_unique<Workshop>();
    TheTextures().pictures.clear();
    TheTextures().slices.clear();
    // From here on Free leaves textures that are on no page alone, for pictures that are still
    // held elsewhere.
    TheTextures().renderer = nullptr;
}

std::vector<Picture*>& Textures::All()
{
    static auto all = new std::vector<Picture*>; // never freed: pictures may outlive every other static
    return *all;
}

std::int64_t Textures::Frame() { return TheTextures().frame; }
bool Textures::InBackground() { return TheTextures().inBackground; }
bool Textures::IsPatient() { return TheTextures().isPatient; }
void Textures::SetPatient(bool isPatient) { TheTextures().isPatient = isPatient; }
bool Textures::HasRoomForLetters()
{
    // The game's own letters have room at any time. Guests stop at five pages, which leaves the
    // rest to the game, and note that a letter is missing so that BeginFrame can make room. A
    // spent allowance isn't noted, since it is renewed with the next frame.
    auto& state = TheTextures();
    if (!state.isPatient)
        return true;
    bool isFull = state.letterPages.size() > MostLetterPages / 2 || state.largeLetters.size() >= MostLargeLetters;
    state.isLetterMissing |= isFull;
    return !isFull && state.letterPixels < MostLetterPixels;
}
// The tighter side decides: 2160 x 1920 pixels give min(2, 1) = 1.
float Textures::CanvasScale() { return std::min(Screen::Size().x / 1080, Screen::Size().y / 1920); }

void Textures::Work(std::packaged_task<Surface()> work, bool urgent)
{
    TheTextures().workshop->Add(std::move(work), urgent);
}

TexturePart Textures::Upload(const SDL_Surface& withEdge) { return Put(withEdge, TheTextures().pages); }

void Textures::Free(const TexturePart& part)
{
    // A page loses one picture and stays; at zero, Place fills it from the start. Letters must not
    // come here: their pages aren't in this list, and the whole texture would go.
    auto& state = TheTextures();
    auto page = std::ranges::find(state.pages, part.Texture, &Page::texture);
    if (page != state.pages.end())
        --page->pictures;
    else if (state.renderer)
        SDL_DestroyTexture(part.Texture);
}

} // namespace Corvanne
