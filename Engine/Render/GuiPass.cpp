#include "Engine/Render/GuiPass.hpp"

#include "Engine/Container/GuiPages.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Renderer.hpp"

#include <SDL2/SDL.h>
#include <backends/imgui_impl_sdl.h>
#include <backends/imgui_impl_sdlrenderer.h>
#include <filesystem>
#include <imgui.h>
#include <imgui_internal.h>

namespace Corvanne {

namespace {

bool isOpen = false;
bool hasPicture = false;

void Open()
{
    IMGUI_CHECKVERSION();
    ImGui::CreateContext();
    auto& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    // Letters that can be read at arm's length, with the arrows that the pages use.
    static const ImWchar characters[] = {0x20,   0xff,   0x100,  0x17f,  0x400,  0x4ff, 0x2013,
                                         0x2026, 0x2190, 0x21ff, 0x25a0, 0x25ff, 0};
    constexpr auto font = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
    if (std::filesystem::exists(font))
        io.Fonts->AddFontFromFileTTF(font, 16, nullptr, characters);
    else
        Log::Warning("The debug windows lack their letters: fonts-dejavu-core is not installed");
    ImGui_ImplSDL2_InitForSDLRenderer(Renderer::Window());
    ImGui_ImplSDLRenderer_Init(Renderer::Driver());
    isOpen = true;
}

} // namespace

bool GuiPass::Handle(const SDL_Event& event)
{
    if (!isOpen)
        return false;
    ImGui_ImplSDL2_ProcessEvent(&event);
    auto& io = ImGui::GetIO();
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEWHEEL:
        return io.WantCaptureMouse;
    case SDL_KEYDOWN:
    case SDL_TEXTINPUT:
        return io.WantTextInput;
    default:
        return false; // what has begun in the game may end there
    }
}

void GuiPass::Run()
{
    hasPicture = !GuiPages::IsEmpty() && Renderer::IsRunning();
    if (!hasPicture)
        return;
    if (!isOpen)
        Open();
    ImGui_ImplSDLRenderer_NewFrame();
    ImGui_ImplSDL2_NewFrame();
    ImGui::NewFrame();
    GuiPages::Each([](IGuiRenderable& page) {
        try {
            page.GuiRender();
        } catch (...) {
            Log::Exception(std::current_exception(), "A debug page failed");
            // Whatever it left open would swallow the pages after it.
            ImGui::ErrorCheckEndFrameRecover(nullptr);
        }
    });
    ImGui::Render();
}

bool GuiPass::HasPicture() { return hasPicture; }

void GuiPass::Draw()
{
    if (isOpen && hasPicture)
        ImGui_ImplSDLRenderer_RenderDrawData(ImGui::GetDrawData());
}

void GuiPass::Stop()
{
    hasPicture = false;
    if (!std::exchange(isOpen, false))
        return;
    ImGui_ImplSDLRenderer_Shutdown();
    ImGui_ImplSDL2_Shutdown();
    ImGui::DestroyContext();
}

} // namespace Corvanne
