/*
 * Feeds queued touches, keys and text to Dear ImGui, runs the debug pages and hands the resulting
 * triangles to SDL. The Take functions put input into a queue in the state that TheGui holds; Run
 * uses up as much of it as one pass can tell apart, lets the pages draw and turns the result into
 * window pixels, which Draw then sends to the driver. Find runs passes of its own, in which Mark
 * reports where the wanted control stands. Positions come in as pixels counted from the bottom and
 * are kept as units counted from the top.
 */
#include "Engine/Render/GuiPass.hpp"

#include "Engine/Application.hpp"
#include "Engine/Container/GuiPages.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/OpenGui.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"

#include <SDL2/SDL.h>
#include <cfloat>
#include <deque>
#include <filesystem>
#include <imgui.h>
#include <imgui_internal.h>
#include <set>
#include <variant>

namespace Corvanne {

namespace {

constexpr float LetterSize = 13; // in units

struct Place {
    Vector2 position; // in units
};
struct Press {
    bool down;
};
struct Wheel {
    Vector2 steps;
};
struct KeyPress {
    Key key;
    bool down;
};
using Input = std::variant<Place, Press, Wheel, KeyPress, std::string>;

struct GuiState {
    bool isOpen = false;
    bool hasPicture = false;
    int corners = 0, cornersBefore = 0; // that were drawn in the last two passes
    std::deque<Input> inputs;
    std::set<Key> keys;        // that went down here
    std::optional<int> finger; // that went down on a window
    SDL_Texture* letters = nullptr;
    float letterPixels = 0;
    std::string clipboard;
    std::string wanted;   // the label that a walk looks for
    bool isWhole = false; // and not just its beginning
    std::optional<Vector2> found;
    bool isScrolling = false; // to the one that was found, so the places of this pass don't last
};

GuiState& TheGui()
{
    static GuiState state;
    return state;
}

std::shared_ptr<int>& Covers()
{
    static auto covers = std::make_shared<int>(0);
    return covers;
}

bool IsCovering() { return *Covers() > 0; }

// Pixels in a unit.
float Scale() { return std::max(Screen::SafeArea().width, 1.f) / GuiPass::Width; }

// The screen counts y from the bottom, ImGui from the top. With a safe area 1140 pixels wide a
// unit is 3 pixels, so on a screen 2400 high the point 300, 2100 becomes 100, 100.
Vector2 ToUnits(Vector2 position) { return {position.x / Scale(), (Screen::Size().y - position.y) / Scale()}; }

constexpr std::pair<ImGuiKey_, Key> KnownKeys[] = {
    {ImGuiKey_Tab, Key::Tab},
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_UpArrow, Key::Up},
    {ImGuiKey_DownArrow, Key::Down},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Enter, Key::Return},
    {ImGuiKey_Escape, Key::Back},
    {ImGuiKey_A, static_cast<Key>('a')},
    {ImGuiKey_C, static_cast<Key>('c')},
    {ImGuiKey_V, static_cast<Key>('v')},
    {ImGuiKey_X, static_cast<Key>('x')},
    {ImGuiKey_Y, static_cast<Key>('y')},
    {ImGuiKey_Z, static_cast<Key>('z')},
};

// Gives the flag in ImGui's state for a key, or null if it has none here. Left and right control
// share one flag, as do both shifts.
bool* StateOf(Key key)
{
    auto& io = ImGui::GetIO();
    if (key == Key::LeftControl || key == Key::RightControl)
        return &io.KeyCtrl;
    if (key == static_cast<Key>(SDLK_LSHIFT) || key == static_cast<Key>(SDLK_RSHIFT))
        return &io.KeyShift;
    for (auto& [known, code] : KnownKeys)
        if (code == key)
            return &io.KeysDown[known];
    return nullptr;
}

// What happens one after another within a frame must not fall together within one pass: a tap would never be seen.
class PassInput {
public:
    // False leaves the input for the next pass.
    bool Take(const Input& input)
    {
        return std::visit([this](auto& known) { return TakeKnown(known); }, input);
    }

private:
    bool TakeKnown(const Place& place)
    {
        // A move after a press would shift the place at which the press is seen, so it waits.
        if (_pressed)
            return false;
        ImGui::GetIO().MousePos = {place.position.x, place.position.y};
        return true;
    }
    bool TakeKnown(const Press& press)
    {
        // One change of the button fits in a pass: when down and up come in the same frame, down
        // is seen in this pass and up in the next.
        if (std::exchange(_pressed, true))
            return false;
        ImGui::GetIO().MouseDown[0] = press.down;
        return true;
    }
    bool TakeKnown(const Wheel& wheel)
    {
        ImGui::GetIO().MouseWheel += wheel.steps.y;
        ImGui::GetIO().MouseWheelH += wheel.steps.x;
        return true;
    }
    bool TakeKnown(const KeyPress& press)
    {
        auto state = StateOf(press.key);
        // Unknown keys and repeats that change nothing are used up here, so they can't hold up the
        // queue.
        if (!state || *state == press.down)
            return true;
        if (!_keys.insert(press.key).second)
            return false;
        *state = press.down;
        return true;
    }
    bool TakeKnown(const std::string& text)
    {
        // Text typed after a key waits for the next pass, or the field would get both at once and
        // lose their order.
        if (!_keys.empty())
            return false;
        ImGui::GetIO().AddInputCharactersUTF8(text.c_str());
        return true;
    }
    bool _pressed = false;
    std::set<Key> _keys;
};

void MakeLetters()
{
    auto& state = TheGui();
    auto& io = ImGui::GetIO();
    // At 3 pixels a unit the letters are made 39 pixels high; they are made again only when this
    // rounded size changes.
    auto pixels = std::round(LetterSize * Scale());
    if (state.letterPixels == pixels)
        return;
    state.letterPixels = pixels;
    io.Fonts->Clear();
    // With the arrows that the pages use.
    static const ImWchar characters[] = {0x20,   0xff,   0x100,  0x17f,  0x400,  0x4ff, 0x2013,
                                         0x2026, 0x2190, 0x21ff, 0x25a0, 0x25ff, 0};
    constexpr auto font = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
    if (std::filesystem::exists(font)) {
        ImFontConfig config;
        config.OversampleH = config.OversampleV = 1;
        io.Fonts->AddFontFromFileTTF(font, pixels, &config, characters);
    } else {
        Log::Warning("The debug windows lack their letters: fonts-dejavu-core is not installed");
        io.Fonts->AddFontDefault();
    }
    unsigned char* picture = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsRGBA32(&picture, &width, &height);
    if (state.letters)
        SDL_DestroyTexture(state.letters);
    state.letters =
        SDL_CreateTexture(Renderer::Driver(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!state.letters)
        throw std::runtime_error(std::string("The letters of the debug windows can't be drawn: ") + SDL_GetError());
    SDL_UpdateTexture(state.letters, nullptr, picture, 4 * width);
    SDL_SetTextureBlendMode(state.letters, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(state.letters, SDL_ScaleModeLinear);
    io.Fonts->SetTexID(state.letters);
    io.Fonts->ClearTexData();
}

void SetLook()
{
    auto& style = ImGui::GetStyle();
    ImGui::StyleColorsDark();
    style.WindowRounding = style.WindowBorderSize = 0;
    style.WindowPadding = {4, 4};
    style.FramePadding = {4, 4};
    style.ItemSpacing = {4, 4};
    style.FrameRounding = 3;
    style.ScrollbarSize = 12;
    style.GrabMinSize = 16;
    // Lines taken from the texture would have other texture places than the white pixel, and
    // ToPixels would take them for letters.
    style.AntiAliasedLinesUseTex = false; // only letters have a picture
    auto color = [&](ImGuiCol_ part, float red, float green, float blue, float alpha) {
        style.Colors[part] = {red, green, blue, alpha};
    };
    color(ImGuiCol_WindowBg, 0.09f, 0.1f, 0.13f, 0.94f);
    color(ImGuiCol_Border, 1, 1, 1, 0.16f);
    color(ImGuiCol_FrameBg, 0.2f, 0.22f, 0.27f, 1);
    color(ImGuiCol_FrameBgHovered, 0.25f, 0.28f, 0.34f, 1);
    color(ImGuiCol_FrameBgActive, 0.28f, 0.32f, 0.4f, 1);
    color(ImGuiCol_Button, 0.24f, 0.38f, 0.56f, 1);
    color(ImGuiCol_ButtonHovered, 0.28f, 0.45f, 0.66f, 1);
    color(ImGuiCol_ButtonActive, 0.2f, 0.55f, 0.85f, 1);
}

void Open()
{
    IMGUI_CHECKVERSION();
    ImGui::CreateContext();
    auto& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    // DrawCommand adds the vertex offset itself, which lets one list hold more corners than a
    // 16-bit index can reach.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    io.MousePos = {-FLT_MAX, -FLT_MAX};
    // ImGui's own key numbers serve as places in KeysDown, which is what StateOf relies on.
    for (auto& [known, code] : KnownKeys)
        io.KeyMap[known] = known;
    io.SetClipboardTextFn = [](void*, const char* text) { Application::SetClipboard(text); };
    io.GetClipboardTextFn = [](void*) {
        TheGui().clipboard = Application::Clipboard();
        return TheGui().clipboard.c_str();
    };
    SetLook();
    TheGui().isOpen = true;
}

void BeginPass()
{
    auto& state = TheGui();
    auto& io = ImGui::GetIO();
    // The atlas must not change between NewFrame and Render, so this comes first. Letters made at
    // 39 pixels and shown at 3 pixels a unit then get a scale of 1/3 and stand 13 units high; a
    // fallback font of 13 pixels gets 1 and the same height.
    MakeLetters();
    // Drawn as big as they were made.
    io.FontGlobalScale = state.letterPixels / io.Fonts->Fonts[0]->FontSize / Scale();
    io.DisplaySize = {Screen::Size().x / Scale(), Screen::Size().y / Scale()};
    io.DeltaTime = std::max(static_cast<float>(Time::UnscaledDelta()), 1e-4f);
    // Input goes in strictly in order: the first one that the pass refuses stops the loop and
    // stays in front for the next pass.
    for (PassInput pass; !state.inputs.empty() && pass.Take(state.inputs.front());)
        state.inputs.pop_front();
    ImGui::NewFrame();
}

// Pages count in units; the driver wants pixels of the window. Letters are sharp on whole ones.
void ToPixels(ImDrawData& data)
{
    // This changes the draw data in place, so it must run exactly once after each Render; Draw can
    // then repeat the same picture.
    auto place = Screen::PlaceInWindow();
    auto scale = Scale();
    auto plain = ImGui::GetIO().Fonts->TexUvWhitePixel;
    for (int i = 0; i < data.CmdListsCount; ++i) {
        for (auto& corner : data.CmdLists[i]->VtxBuffer) {
            corner.pos = {corner.pos.x * scale + place.x, corner.pos.y * scale + place.y};
            if (corner.uv.x != plain.x || corner.uv.y != plain.y)
                corner.pos = {std::round(corner.pos.x), std::round(corner.pos.y)};
        }
        for (auto& command : data.CmdLists[i]->CmdBuffer)
            command.ClipRect = {command.ClipRect.x * scale + place.x, command.ClipRect.y * scale + place.y,
                                command.ClipRect.z * scale + place.x, command.ClipRect.w * scale + place.y};
    }
}

void DrawCommand(const ImDrawList& list, const ImDrawCmd& command)
{
    auto left = static_cast<int>(std::max(command.ClipRect.x, 0.f));
    auto top = static_cast<int>(std::max(command.ClipRect.y, 0.f));
    SDL_Rect clip{left, top, static_cast<int>(command.ClipRect.z) - left, static_cast<int>(command.ClipRect.w) - top};
    if (clip.w <= 0 || clip.h <= 0)
        return;
    SDL_RenderSetClipRect(Renderer::Driver(), &clip);
    // The indices count from the command's first vertex, not from the list's, so SDL gets the
    // array and its remaining length from there.
    auto first = list.VtxBuffer.Data + command.VtxOffset;
    constexpr int step = sizeof(ImDrawVert);
    SDL_RenderGeometryRaw(Renderer::Driver(), static_cast<SDL_Texture*>(command.GetTexID()), &first->pos.x, step,
                          reinterpret_cast<const SDL_Color*>(&first->col), step, &first->uv.x, step,
                          list.VtxBuffer.Size - static_cast<int>(command.VtxOffset),
                          list.IdxBuffer.Data + command.IdxOffset, static_cast<int>(command.ElemCount),
                          sizeof(ImDrawIdx));
}

// Reads the flags in force at this moment, so Mark has to be called before the page leaves its
// disabled block.
bool IsDisabled() { return (ImGui::GetCurrentContext()->CurrentItemFlags & ImGuiItemFlags_Disabled) != 0; }

// Only what stood there in the last pass can be pressed.
bool IsOnWindow(Vector2 position)
{
    if (!TheGui().isOpen || !TheGui().hasPicture)
        return false;
    auto place = ToUnits(position);
    return std::ranges::any_of(ImGui::GetCurrentContext()->Windows, [&](const ImGuiWindow* window) {
        return window->Active && !window->Hidden && !(window->Flags & ImGuiWindowFlags_NoMouseInputs) &&
               window->OuterRectClipped.Contains({place.x, place.y});
    });
}

} // namespace

Rect GuiPass::SafeArea()
{
    auto safe = Screen::SafeArea();
    auto scale = Scale();
    return {safe.x / scale, (Screen::Size().y - safe.y - safe.height) / scale, Width, safe.height / scale};
}

Subscription GuiPass::Cover()
{
    auto covers = Covers();
    // Covers may overlap: IsCovering stays true until the last one is released. Each also holds a
    // block of the event system for as long.
    ++*covers;
    return Subscription([covers, block = std::make_shared<Subscription>(EventSystem::Block())] {
        --*covers;
        block->Dispose();
    });
}

bool GuiPass::TakeTouch(TouchKind kind, int finger, Vector2 position)
{
    auto& state = TheGui();
    if (!state.isOpen || !state.hasPicture || finger < 0)
        return false;
    // One finger at a time acts as the mouse. It is held from going down until it ends, even if it
    // leaves the window meanwhile.
    if (kind == TouchKind::Down && !state.finger && (IsCovering() || IsOnWindow(position)))
        state.finger = finger;
    bool isOurs = state.finger == finger;
    // While no finger is held, finger 0 still moves ImGui's pointer, although the touch is left to
    // the game.
    if (isOurs || (finger == 0 && !state.finger))
        state.inputs.push_back(Place{ToUnits(position)});
    if (!isOurs || kind == TouchKind::Move)
        return isOurs;
    state.inputs.push_back(Press{kind == TouchKind::Down});
    if (kind != TouchKind::Down)
        state.finger.reset();
    return true;
}

bool GuiPass::TakeWheel(Vector2 position, Vector2 steps)
{
    if (!IsCovering() && !IsOnWindow(position))
        return false;
    TheGui().inputs.push_back(Wheel{steps});
    return true;
}

bool GuiPass::TakeKey(Key key, bool down)
{
    auto& state = TheGui();
    // A release belongs here exactly when its press did, whatever has the focus by then; otherwise
    // the game would see a release without a press or miss one.
    bool isOurs = down ? IsCovering() || (state.isOpen && ImGui::GetIO().WantTextInput) : state.keys.erase(key) > 0;
    if (!isOurs)
        return false;
    if (down)
        state.keys.insert(key);
    state.inputs.push_back(KeyPress{key, down});
    return true;
}

bool GuiPass::TakeText(const std::string& text)
{
    if (!IsCovering() && !(TheGui().isOpen && ImGui::GetIO().WantTextInput))
        return false;
    TheGui().inputs.push_back(text);
    return true;
}

void GuiPass::Run()
{
    auto& state = TheGui();
    state.hasPicture = !GuiPages::IsEmpty() && Renderer::IsRunning();
    if (!state.hasPicture) {
        // The counts move on without pages too: after 500 corners the first empty pass leaves 0
        // and 500, the second 0 and 0, and HasPicture turns false.
        state.cornersBefore = std::exchange(state.corners, 0);
        return;
    }
    if (!state.isOpen)
        Open();
    BeginPass();
    // An exception stays within its page, so the others still draw and Render is reached to end
    // the frame that BeginPass began.
    GuiPages::Each([before = OpenGui()](IGuiRenderable& page) {
        try {
            page.GuiRender();
        } catch (...) {
            Log::Exception(std::current_exception(), "A debug page failed");
            before.Close();
        }
    });
    ImGui::Render();
    ToPixels(*ImGui::GetDrawData());
    state.cornersBefore = std::exchange(state.corners, ImGui::GetDrawData()->TotalVtxCount);
}

// The first frame after the last window went has to be drawn, too.
bool GuiPass::HasPicture() { return TheGui().corners > 0 || TheGui().cornersBefore > 0; }

void GuiPass::Draw()
{
    if (!TheGui().isOpen || !TheGui().hasPicture)
        return;
    auto data = ImGui::GetDrawData();
    if (!data) // a page that is being drawn wants a picture of the game
        return;
    for (int i = 0; i < data->CmdListsCount; ++i)
        for (auto& command : data->CmdLists[i]->CmdBuffer)
            DrawCommand(*data->CmdLists[i], command);
    SDL_RenderSetClipRect(Renderer::Driver(), nullptr);
}

void GuiPass::Stop()
{
    // The state is blank before anything is destroyed, so the other functions already find the
    // windows closed. The texture belongs to the driver, which must still exist here.
    auto state = std::exchange(TheGui(), {});
    if (!state.isOpen)
        return;
    if (state.letters)
        SDL_DestroyTexture(state.letters);
    ImGui::DestroyContext();
}

void GuiPass::Mark(std::string_view label)
{
    auto& state = TheGui();
    bool isWanted = !state.wanted.empty() && (state.isWhole ? label == state.wanted : label.starts_with(state.wanted));
    // The first match of a pass wins. Once a window is being scrolled, later matches are passed
    // over, since their places are about to change.
    if (!isWanted || state.found || state.isScrolling || IsDisabled())
        return;
    auto middle = ImRect(ImGui::GetItemRectMin(), ImGui::GetItemRectMax()).GetCenter();
    // The middle must be visible in the window and in each one around it. The innermost that hides
    // it is scrolled and the next pass looks again, so nested windows may take several passes.
    for (auto window = ImGui::GetCurrentWindow(); window; window = window->ParentWindow)
        if (!window->InnerRect.Contains(middle)) {
            state.isScrolling = true;
            return ImGui::SetScrollFromPosY(window, middle.y - window->Pos.y, 0.5f);
        }
    state.found = Vector2{middle.x, middle.y};
}

// Runs whole passes, so it must not be called from within a page. A full match is sought for up to
// four passes before a beginning will do: when the control lies out of sight, the first pass
// scrolls and the second can find it.
std::optional<Vector2> GuiPass::Find(std::string_view label)
{
    auto& state = TheGui();
    state.wanted = label;
    state.found.reset();
    for (bool isWhole : {true, false}) {
        state.isWhole = isWhole;
        for (int passes = 0; passes < 4 && !state.found; ++passes) {
            state.isScrolling = false;
            Run();
        }
    }
    state.wanted.clear();
    if (!state.found)
        return std::nullopt;
    auto place = *state.found * Scale();
    return Vector2{place.x, Screen::Size().y - place.y};
}

std::string GuiPass::FindTooBroad()
{
    if (!TheGui().isOpen)
        throw std::logic_error("No debug window is open");
    // A window can scroll sideways when its contents are wider than what it shows.
    for (auto window : ImGui::GetCurrentContext()->Windows)
        if (window->WasActive && window->ScrollMax.x > 0)
            return window->Name;
    return {};
}

} // namespace Corvanne
