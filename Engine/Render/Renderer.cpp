#include "Engine/Render/Renderer.hpp"

#include "Engine/Log.hpp"
#include "Engine/ProcessorTime.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/PaintedAmount.hpp"
#include "Engine/Render/SceneDrawer.hpp"
#include "Engine/Render/ScreenChanges.hpp"
#include "Engine/Render/SpriteMask.hpp"
#include "Engine/Render/Textures.hpp"
#include "Engine/Time.hpp"

#include <SDL2/SDL.h>
#include <cstring>

// Graphics drivers keep some of their memory for good. The leak checker of test builds is not to mind.
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
using DriverMemory = __lsan::ScopedDisabler;
#else
struct DriverMemory {
    DriverMemory() {}
};
#endif

namespace Corvanne {

namespace {

// What guests may paint in a frame. Their best screens need a tenth of it.
constexpr int MostGuestShapes = 20'000, MostGuestScreens = 10;

// Where no camera has drawn anything.
constexpr SDL_Color BorderColor{0xe9, 0xd2, 0xb0, 0xff};

// A texture to draw into. It is made anew when another size is wanted.
struct Target {
    SDL_Texture* texture = nullptr;
    SDL_Point size{0, 0};

    SDL_Texture* Sized(SDL_Renderer* driver, SDL_Point wanted)
    {
        if (texture && size.x == wanted.x && size.y == wanted.y)
            return texture;
        if (texture)
            SDL_DestroyTexture(texture);
        size = wanted;
        texture = SDL_CreateTexture(driver, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, size.x, size.y);
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
        return texture;
    }
};

struct RendererState {
    SDL_Window* window = nullptr;
    SDL_Renderer* driver = nullptr;
    bool isOffscreen = false;
    bool drawsUnseen = false;
    bool waitsForDisplay = false;
    bool keepsWindow = false; // what was drawn is still there when the next frame begins
    SceneDrawer scene;
    DrawList list;
    struct View {
        Affine pixels;
        bool stands = false; // the camera has not moved since the last frame
    };
    std::unordered_map<const Camera*, View> views;
    Target layer;                  // where masked pictures get their holes
    Target picture;                // what is seen, in a window that has room beside it
    std::array<Target, 3> blurred; // the same, ever smaller
    SDL_Texture* onto = nullptr;   // where the cameras draw: the picture, or null for the window
    Renderer::Costs costs;
    ScreenChanges changes;
    int alike = 0;        // frames in a row that showed the same
    bool isWhole = false; // the last frame stands where the next one is drawn
};

RendererState& TheRenderer()
{
    static RendererState state;
    return state;
}

// Counts what the driver takes while it lives.
struct DriverTime {
    double start = ProcessorTime();
    ~DriverTime() { TheRenderer().costs.driver += ProcessorTime() - start; }
};

void Flush(std::optional<int> blendMode = std::nullopt)
{
    DriverTime time;
    TheRenderer().list.Flush(TheRenderer().driver, blendMode);
}

void OpenVideo(bool offscreen)
{
    if (offscreen)
        SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    else if (!SDL_getenv("SDL_VIDEODRIVER") && !SDL_getenv("XDG_RUNTIME_DIR"))
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11"); // Wayland can't be there, and would complain
    // Touches come as touches, and the mouse as a mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("There is no display to open a window on: ") + SDL_GetError());
    // Without a display SDL falls back to drivers that show nothing.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    auto wanted = SDL_getenv("SDL_VIDEODRIVER");
    if (!(wanted && driver == wanted) && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("There is no display to open a window on.");
    }
}

// As large as the display comfortably allows.
void ChooseSize(int& width, int& height, float shape)
{
    if (width > 0 && height > 0)
        return;
    SDL_Rect area{0, 0, 0, 0};
    if (SDL_GetDisplayUsableBounds(0, &area) != 0 || area.h <= 0)
        area = {0, 0, 1920, 1080};
    height = std::min({area.h * 88 / 100, static_cast<int>(area.w / shape), 1920});
    width = static_cast<int>(height * shape);
}

SDL_Renderer* OpenDriver(SDL_Window* window, bool offscreen)
{
    Uint32 wait = offscreen ? 0 : SDL_RENDERER_PRESENTVSYNC;
    if (auto driver = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE | wait))
        return driver;
    return SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE | SDL_RENDERER_TARGETTEXTURE);
}

// Without a graphics card Mesa draws into the program's own memory and copies that to the window.
bool KeepsWindow()
{
    constexpr unsigned name = 0x1F01; // GL_RENDERER
    auto ask = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    auto answer = ask && SDL_GL_GetCurrentContext() ? ask(name) : nullptr;
    return answer && (std::strstr(answer, "llvmpipe") || std::strstr(answer, "softpipe"));
}

void MeasureWindow()
{
    auto& state = TheRenderer();
    int width = 0, height = 0, pixelWidth = 0, pixelHeight = 0;
    SDL_GetWindowSize(state.window, &width, &height);
    SDL_GetRendererOutputSize(state.driver, &pixelWidth, &pixelHeight);
    if (pixelWidth > 0 && pixelHeight > 0)
        Screen::SetWindow({static_cast<float>(width), static_cast<float>(height)},
                          {static_cast<float>(pixelWidth), static_cast<float>(pixelHeight)});
}

SDL_Rect Viewport()
{
    auto place = Screen::PlaceInWindow();
    return {static_cast<int>(place.x), static_cast<int>(place.y), static_cast<int>(place.width),
            static_cast<int>(place.height)};
}

// ---- Holes: masked pictures are drawn into a layer of their own, the masks are wiped out of it, and the rest is laid
// over the screen.

// SDL keeps a clip's place from the other target if it is not taken away: there it was counted from the other end.
void SetTarget(SDL_Texture* target)
{
    SDL_SetRenderTarget(TheRenderer().driver, target);
    SDL_RenderSetClipRect(TheRenderer().driver, nullptr);
}

void BeginLayer()
{
    auto& state = TheRenderer();
    Flush();
    auto screen = Viewport();
    SetTarget(state.layer.Sized(state.driver, {screen.w, screen.h}));
    SDL_SetRenderDrawColor(state.driver, 0, 0, 0, 0);
    SDL_RenderClear(state.driver);
}

void DrawMasks(const Camera& camera, const DrawList::Clip& screen)
{
    auto& state = TheRenderer();
    auto view = SceneDrawer::ViewOf(camera);
    state.list.SetClip(screen);
    for (auto mask : SpriteMask::Active()) {
        if (!camera.ShowsLayer(mask->GetNode().Layer))
            continue;
        auto world = mask->GetNode().WorldMatrix();
        auto pixels = view * world;
        mask->Draw(state.list, {world, pixels, std::hypot(pixels.a, pixels.b), {}});
    }
}

// For drivers that can't wipe: the same by hand, from the pixels of the pictures and of the masks.
void WipeByHand(const Camera& camera, const DrawList::Clip& screen)
{
    auto& state = TheRenderer();
    auto read = [&] {
        std::vector<std::array<std::uint8_t, 4>> pixels(static_cast<std::size_t>(screen.width) * screen.height);
        SDL_RenderReadPixels(state.driver, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), screen.width * 4);
        return pixels;
    };
    auto pictures = read();
    SDL_SetRenderDrawColor(state.driver, 0, 0, 0, 255);
    SDL_RenderClear(state.driver);
    DrawMasks(camera, screen);
    Flush();
    auto masks = read();
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        auto& pixel = pictures[i];
        // Drawn onto nothing, colours came out multiplied by their alpha.
        for (int part = 0; part < 3 && pixel[3]; ++part)
            pixel[part] = static_cast<std::uint8_t>(std::min(255, pixel[part] * 255 / pixel[3]));
        pixel[3] = static_cast<std::uint8_t>(pixel[3] * (255 - masks[i][0]) / 255);
    }
    SDL_UpdateTexture(state.layer.texture, nullptr, pictures.data(), screen.width * 4);
    SDL_SetTextureBlendMode(state.layer.texture, SDL_BLENDMODE_BLEND);
}

void EndLayer(const Camera& camera, const DrawList::Clip& screen, const DrawList::Clip& part)
{
    auto& state = TheRenderer();
    Flush();
    constexpr auto keep = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    constexpr auto add = SDL_BLENDOPERATION_ADD;
    static const auto wipe =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, keep, add, SDL_BLENDFACTOR_ZERO, keep, add);
    static const auto lay = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, keep, add, SDL_BLENDFACTOR_ONE, keep, add);
    if (SDL_SetTextureBlendMode(state.layer.texture, lay) == 0) {
        DrawMasks(camera, part);
        Flush(wipe);
    } else {
        WipeByHand(camera, screen);
    }
    SetTarget(state.onto);
    SDL_Rect place{part.x, part.y, part.width, part.height};
    SDL_RenderCopy(state.driver, state.layer.texture, &place, &place);
}

enum class Pass {
    Look,  // only lists what there is to draw
    Draw,  // the first drawing of a frame
    Again, // looks the same
};

// Draws what can be seen in one part of the screen.
void DrawCamera(const Camera& camera, const DrawList::Clip& screen, const DrawList::Clip& part, Pass pass)
{
    auto& state = TheRenderer();
    auto view = SceneDrawer::ViewOf(camera);
    auto& last = state.views[&camera];
    if (pass != Pass::Again)
        last = {view, last.pixels == view};
    state.list.SetClip(part);
    if (camera.Background.a > 0)
        state.list.Quad({}, {}, {0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height)},
                        camera.Background);
    bool inLayer = false;
    PaintedAmount guests;
    for (auto& item : state.scene.Items()) {
        if (!camera.ShowsLayer(state.scene.NodeOf(item).Layer))
            continue;
        bool isGuest = state.scene.IsGuest(item);
        if (isGuest && (guests.Shapes > MostGuestShapes ||
                        guests.Pixels > static_cast<double>(screen.width) * screen.height * MostGuestScreens))
            continue;
        bool masked = pass != Pass::Look && item.drawable->Masked && !SpriteMask::Active().empty();
        if (masked != inLayer)
            masked ? BeginLayer() : EndLayer(camera, screen, part);
        inLayer = masked;
        state.list.SetClip(state.scene.ClipFor(item, view, screen).Within(part));
        state.list.SetBlend(Blend::Normal);
        auto own = state.scene.StateFor(item, view);
        own.Stands &= last.stands;
        auto before = PaintedAmount::Total();
        Textures::SetPatient(isGuest);
        try {
            item.drawable->Draw(state.list, own);
        } catch (...) {
            // It would fail in every frame.
            Log::Exception(std::current_exception(), item.drawable->Place() + " can't be drawn and is switched off");
            item.drawable->SetEnabled(false);
        }
        Textures::SetPatient(false);
        if (isGuest) {
            guests.Shapes += PaintedAmount::Total().Shapes - before.Shapes;
            guests.Pixels += PaintedAmount::Total().Pixels - before.Pixels;
        }
    }
    if (inLayer)
        EndLayer(camera, screen, part);
    if (pass == Pass::Look)
        DrawMasks(camera, screen);
}

// Halves the picture until little of it is left, and doubles that again: an even blur that costs next to nothing.
const Target& BlurPicture()
{
    auto& state = TheRenderer();
    auto from = &state.picture;
    auto copy = [&](std::size_t step) {
        auto size = state.picture.size;
        auto& to = state.blurred[step];
        auto part = 2 << step;
        SDL_SetRenderTarget(state.driver, to.Sized(state.driver, {size.x / part + 1, size.y / part + 1}));
        SDL_RenderCopy(state.driver, from->texture, nullptr, nullptr);
        from = &to;
    };
    for (std::size_t step = 0; step < state.blurred.size(); ++step)
        copy(step);
    for (std::size_t step = state.blurred.size() - 1; step > 1; --step)
        copy(step - 1);
    return *from;
}

// Next to the picture its outermost pixels go on, so that no garland or table breaks off. Beside it they fade into the
// blur; above and below they hide it, for it would smear the words of the tab bar.
void ContinueRim(const SDL_Rect& place, const SDL_Rect& bar)
{
    auto& state = TheRenderer();
    bool isBeside = bar.h == place.h, isFirst = bar.x < place.x || bar.y < place.y;
    auto width = static_cast<float>(place.w), height = static_cast<float>(place.h);
    float room = static_cast<float>(isBeside ? bar.w : bar.h), reach = isBeside ? std::min(room, width / 2) : room;
    std::array<SDL_Vertex, 4> corners;
    for (int i = 0; i < 4; ++i) {
        bool isEnd = i % 2, isOuter = i / 2;
        float along = isEnd ? 1 : 0, rim = (isFirst ? 0.5f : -0.5f) / (isBeside ? width : height) + (isFirst ? 0 : 1);
        float across = (isFirst ? 0 : isBeside ? width : height) + (isOuter ? isFirst ? -reach : reach : 0);
        auto& corner = corners[i];
        corner.position = isBeside ? SDL_FPoint{across, along * height} : SDL_FPoint{along * width, across};
        corner.position.x += static_cast<float>(place.x);
        corner.position.y += static_cast<float>(place.y);
        corner.tex_coord = isBeside ? SDL_FPoint{rim, along} : SDL_FPoint{along, rim};
        corner.color = {255, 255, 255, static_cast<Uint8>(isOuter && isBeside ? 0 : 255)};
    }
    constexpr std::array<int, 6> triangles{0, 1, 2, 1, 2, 3};
    SDL_SetTextureBlendMode(state.picture.texture, SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(state.driver, state.picture.texture, corners.data(), 4, triangles.data(), 6);
    SDL_SetTextureBlendMode(state.picture.texture, SDL_BLENDMODE_NONE);
}

// Whether a part of the picture mixes into what is shown beside it.
bool ReachesBars(const DrawList::Clip& part, const SDL_Rect& place, SDL_Point window)
{
    constexpr int blur = 32;
    auto reaches = [](int start, int length, int whole) {
        int rim = whole / 64 + blur;
        return start < rim || start + length > whole - rim;
    };
    return (window.x > place.w && reaches(part.x, part.width, place.w)) ||
           (window.y > place.h && reaches(part.y, part.height, place.h));
}

// In a window that is broader or longer than the picture, the scene goes on to the window's rim, blurred.
void ShowPicture(const SDL_Rect& place, SDL_Point window, const DrawList::Clip& part)
{
    auto& state = TheRenderer();
    if (!ReachesBars(part, place, window)) {
        SDL_SetRenderTarget(state.driver, nullptr);
        SDL_Rect from{part.x, part.y, part.width, part.height}, to{place.x + part.x, place.y + part.y, from.w, from.h};
        SDL_RenderCopy(state.driver, state.picture.texture, &from, &to);
        return;
    }
    auto& blurred = BlurPicture();
    SDL_SetRenderTarget(state.driver, nullptr);
    SDL_RenderSetViewport(state.driver, nullptr);
    auto continueTo = [&](const SDL_Rect& bar, SDL_RendererFlip flip) {
        if (bar.w <= 0 || bar.h <= 0)
            return;
        // Only the rim: buttons and boxes further in are not to be met again.
        auto [width, height] = blurred.size;
        bool isBeside = bar.h == place.h;
        SDL_Rect part{0, 0, isBeside ? std::max(width / 64, 1) : width, isBeside ? height : std::max(height / 64, 1)};
        part.x = bar.x > place.x ? width - part.w : 0;
        part.y = bar.y > place.y ? height - part.h : 0;
        SDL_RenderCopyEx(state.driver, blurred.texture, &part, &bar, 0, nullptr, flip);
        ContinueRim(place, bar);
    };
    int right = place.x + place.w, low = place.y + place.h;
    continueTo({0, place.y, place.x, place.h}, SDL_FLIP_HORIZONTAL);
    continueTo({right, place.y, window.x - right, place.h}, SDL_FLIP_HORIZONTAL);
    continueTo({place.x, 0, place.w, place.y}, SDL_FLIP_VERTICAL);
    continueTo({place.x, low, place.w, window.y - low}, SDL_FLIP_VERTICAL);
    SDL_RenderCopy(state.driver, state.picture.texture, nullptr, &place);
}

DrawList::Clip WholeScreen()
{
    auto viewport = Viewport();
    return {0, 0, viewport.w, viewport.h};
}

// Draws what the cameras see: onto a texture of the screen's size, or with null into the window.
void DrawCameras(Pass pass, const DrawList::Clip& part, SDL_Texture* onto)
{
    auto& state = TheRenderer();
    auto viewport = Viewport();
    state.onto = onto;
    SetTarget(onto);
    SDL_RenderSetViewport(state.driver, nullptr);
    SDL_SetRenderDrawColor(state.driver, BorderColor.r, BorderColor.g, BorderColor.b, BorderColor.a);
    auto screen = WholeScreen();
    if (part == screen)
        SDL_RenderClear(state.driver);
    if (!state.onto)
        SDL_RenderSetViewport(state.driver, &viewport);
    SDL_Rect place{part.x, part.y, part.width, part.height};
    if (part != screen)
        SDL_RenderFillRect(state.driver, &place);

    state.list.Begin(part);
    state.scene.Collect(pass == Pass::Again);
    for (auto camera : Camera::InDrawingOrder())
        DrawCamera(*camera, screen, part, pass);
    Flush();
    SDL_RenderSetClipRect(state.driver, nullptr);
}

void DrawAll(Pass pass, const DrawList::Clip& part)
{
    auto& state = TheRenderer();
    auto viewport = Viewport();
    SDL_Point window{0, 0};
    SDL_GetRendererOutputSize(state.driver, &window.x, &window.y);
    bool hasRoom = window.x > viewport.w || window.y > viewport.h;
    DrawCameras(pass, part, hasRoom ? state.picture.Sized(state.driver, {viewport.w, viewport.h}) : nullptr);
    state.costs.batches = state.list.BatchCount();
    if (state.onto)
        ShowPicture(viewport, window, part);
    SDL_RenderSetViewport(state.driver, nullptr);
    GuiPass::Draw();
}

// Lists all that there is to draw.
void Look()
{
    auto& state = TheRenderer();
    auto screen = WholeScreen();
    state.list.Begin(screen);
    state.scene.Collect(false);
    for (auto camera : Camera::InDrawingOrder())
        DrawCamera(*camera, screen, screen, Pass::Look);
}

// Where the picture differs from the one before.
DrawList::Clip FindChange()
{
    auto& state = TheRenderer();
    auto screen = WholeScreen();
    Look();
    auto change = state.changes.Find(state.list.Shapes(), screen);
    state.list.Forget();
    return GuiPass::HasPicture() ? screen : change;
}

// Draws what has changed, if anything has. Without a graphics card that takes a tenth of a whole picture, as long as
// only a hand points or a sweet breathes. A few frames that are alike are drawn all the same, because a driver may turn
// over up to three pictures; and once a second a whole one is drawn, so that whatever a driver has lost comes back.
bool DrawChange()
{
    constexpr int enough = 4, refresh = 64;
    auto& state = TheRenderer();
    auto change = FindChange();
    state.alike = change.IsEmpty() ? state.alike + 1 : 0;
    bool isRefreshed = state.alike > 0 && state.alike % refresh == 0;
    if (state.alike >= (state.isWhole ? 1 : enough) && !isRefreshed)
        return false;
    bool isPart = state.isWhole && !isRefreshed;
    DrawAll(Pass::Again, isPart ? change : WholeScreen());
    state.isWhole = state.keepsWindow && !GuiPass::HasPicture();
    return true;
}

} // namespace

void Renderer::Start(const Options& options)
{
    auto& state = TheRenderer();
    if (state.window)
        throw std::logic_error("The window is already open");
    DriverMemory memory;
    PictureSource::FindCache();
    OpenVideo(options.offscreen);
    state.isOffscreen = options.offscreen;
    int width = options.width, height = options.height;
    ChooseSize(width, height, options.shape);
    Screen::SetWindow({static_cast<float>(width), static_cast<float>(height)},
                      {static_cast<float>(width), static_cast<float>(height)});
    if (!options.firstPicture.empty())
        Textures::Prepare(options.firstPicture);
    state.window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                    height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (state.window)
        state.driver = OpenDriver(state.window, options.offscreen);
    if (!state.driver) {
        std::string reason = SDL_GetError();
        Stop();
        throw std::runtime_error("No window can be opened: " + reason);
    }
    SDL_SetWindowMinimumSize(state.window, 180, 320);
    SDL_RendererInfo info;
    SDL_GetRendererInfo(state.driver, &info);
    state.waitsForDisplay = info.flags & SDL_RENDERER_PRESENTVSYNC;
    state.keepsWindow = KeepsWindow();
    state.list.OnWholePixels = info.flags & SDL_RENDERER_SOFTWARE;
    MeasureWindow();
    Textures::Start(state.driver, options.inBackground);
}

void Renderer::Stop()
{
    auto& state = TheRenderer();
    DriverMemory memory;
    GuiPass::Stop();
    if (state.driver) {
        Textures::Stop();
        SDL_DestroyRenderer(state.driver);
    }
    if (state.window)
        SDL_DestroyWindow(state.window);
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    state = {};
}

void Renderer::Handle(const SDL_Event& event)
{
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
        MeasureWindow();
    // It was covered, hidden or has another size: what stands on the screen is not what was drawn last.
    if (event.type == SDL_WINDOWEVENT || event.type == SDL_RENDER_TARGETS_RESET ||
        event.type == SDL_RENDER_DEVICE_RESET) {
        TheRenderer().alike = 0;
        TheRenderer().isWhole = false;
    }
    // The driver has lost its pictures.
    if (event.type == SDL_RENDER_DEVICE_RESET)
        Textures::Clear();
}

void Renderer::DrawFrame()
{
    Textures::BeginFrame();
    DriverMemory memory;
    TheRenderer().costs = {};
    if (TheRenderer().isOffscreen && !TheRenderer().drawsUnseen) {
        Look(); // whoever wants a picture has it drawn
        TheRenderer().list.Forget();
    } else if (TheRenderer().isOffscreen) {
        DrawAll(Pass::Draw, WholeScreen());
    } else if (!DrawChange()) {
        if (TheRenderer().waitsForDisplay)
            SDL_Delay(15); // as long as showing a frame would take
        return;
    }
    DriverTime time;
    SDL_RenderPresent(TheRenderer().driver);
    if (!TheRenderer().isOffscreen || Time::FrameCount() % 16 != 0)
        return;
    // Without a display nobody takes the pictures away, and the driver keeps all that it was told. Reading one spot
    // makes it finish.
    SDL_Rect spot{0, 0, 1, 1};
    std::uint32_t pixel = 0;
    SDL_RenderReadPixels(TheRenderer().driver, &spot, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

void Renderer::DrawUnseen() { TheRenderer().drawsUnseen = true; }

Surface Renderer::Picture()
{
    DriverMemory memory;
    DrawAll(Pass::Again, WholeScreen());
    TheRenderer().isWhole = false;
    auto place = Viewport();
    Surface picture(SDL_CreateRGBSurfaceWithFormat(0, place.w, place.h, 32, SDL_PIXELFORMAT_RGBA32));
    if (!picture ||
        SDL_RenderReadPixels(TheRenderer().driver, &place, SDL_PIXELFORMAT_RGBA32, picture->pixels, picture->pitch))
        throw std::runtime_error(std::string("The screen can't be read: ") + SDL_GetError());
    return picture;
}

Sprite Renderer::Snapshot()
{
    DriverMemory memory;
    auto& state = TheRenderer();
    Target target;
    auto place = Viewport();
    auto texture = target.Sized(state.driver, {place.w, place.h});
    if (!texture)
        throw std::runtime_error(std::string("The screen can't be kept: ") + SDL_GetError());
    auto snapshot = Sprite::FromSource(std::make_shared<PictureSource>(
        TexturePart{.Texture = texture, .Size = {static_cast<float>(place.w), static_cast<float>(place.h)}}));
    DrawCameras(Pass::Again, WholeScreen(), texture);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetRenderTarget(state.driver, nullptr);
    return snapshot;
}

Surface Renderer::PixelsOf(const Sprite& snapshot)
{
    DriverMemory memory;
    auto part = snapshot.At({});
    Surface pixels(SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(part.Size.x), static_cast<int>(part.Size.y), 32,
                                                  SDL_PIXELFORMAT_RGBA32));
    SDL_SetRenderTarget(TheRenderer().driver, part.Texture);
    bool isRead = pixels && SDL_RenderReadPixels(TheRenderer().driver, nullptr, SDL_PIXELFORMAT_RGBA32, pixels->pixels,
                                                 pixels->pitch) == 0;
    SDL_SetRenderTarget(TheRenderer().driver, nullptr);
    if (!isRead)
        throw std::runtime_error(std::string("The kept screen can't be read: ") + SDL_GetError());
    return pixels;
}

SDL_Window* Renderer::Window() { return TheRenderer().window; }
SDL_Renderer* Renderer::Driver() { return TheRenderer().driver; }
bool Renderer::WaitsForDisplay() { return TheRenderer().waitsForDisplay; }
const Renderer::Costs& Renderer::LastFrame() { return TheRenderer().costs; }

} // namespace Corvanne
