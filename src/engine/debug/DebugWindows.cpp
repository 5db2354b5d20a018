/*
 * Draws the developers' windows with Dear ImGui, on state shared by the whole file. Toggle opens
 * them and sets up ImGui at the first opening; while they are closed, the other entry points leave
 * ImGui alone, since its context may not exist yet. In an open frame, TakeEvent passes on input,
 * BeginFrame starts the clock, and Draw stops it, then builds and renders the windows anew.
 */
#include "engine/debug/DebugWindows.h"

#include "engine/debug/FrameTimes.h"
#include "engine/debug/ObjectInspector.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"

#include <SDL.h>
#include <algorithm>
#include <backends/imgui_impl_opengl3.h>
#include <imgui.h>
#include <map>
#if __has_include(<backends/imgui_impl_sdl2.h>)
#include <backends/imgui_impl_sdl2.h>
#else
#include <backends/imgui_impl_sdl.h> // its name in Debian 12
#endif

namespace
{
struct State
{
    bool m_open = false;
    bool m_stepping = false; ///< the world runs for one frame, then pauses again
    FrameTimes m_times;
    ObjectInspector m_inspector;
    std::map<std::string, void (*)()> m_others;
};
State s_state;

bool IsStarted()
{
    return ImGui::GetCurrentContext() != nullptr;
}

void Start()
{
    ImGui::CreateContext();
    ImGui::GetIO().IniFilename = nullptr; // the windows' places are not saved
    // Grows with the picture above a height of 900: at 1800 the text is twice as large, at 600 the
    // factor stays 1.
    ImGui::GetIO().FontGlobalScale = std::max(1.0f, static_cast<float>(Graphics::Size().y) / 900);
    ImGui::StyleColorsDark();
    ImGui::GetStyle().WindowRounding = 6;
    // Both backends attach to the current ImGui context, and this one also takes the current
    // OpenGL context, so CreateContext must come first.
    ImGui_ImplSDL2_InitForOpenGL(Graphics::Window(), SDL_GL_GetCurrentContext());
    ImGui_ImplOpenGL3_Init("#version 300 es");
}

/// Begins a window. Its place and size, in shares of the picture, count only when it first appears.
void BeginWindow(const char* p_name, float p_x, float p_y, float p_width, float p_height)
{
    const ImVec2 size = ImGui::GetIO().DisplaySize;
    ImGui::SetNextWindowPos({size.x * p_x, size.y * p_y}, ImGuiCond_FirstUseEver);
    ImGui::SetNextWindowSize({size.x * p_width, size.y * p_height}, ImGuiCond_FirstUseEver);
    // A collapsed window may still be filled, so the result is not used; ImGui wants an End after
    // each Begin in either case.
    ImGui::Begin(p_name);
}

void DrawTime()
{
    World& world = World::Current();
    bool paused = world.IsPaused();
    if (ImGui::Checkbox("Pause", &paused))
        world.Pause(paused);
    ImGui::SameLine();
    if (ImGui::Button("Step"))
    {
        // Runs after Draw has looked at m_stepping, so the flag lasts until the next Draw, which
        // pauses the world again.
        world.Pause(false);
        s_state.m_stepping = true;
    }
    ImGui::SameLine();
    ImGui::Text("frame %lld", static_cast<long long>(world.GetClock().FrameCount()));
    s_state.m_times.Draw();
}

void DrawLog()
{
    for (const auto& [level, text] : Log::Recent())
    {
        const ImVec4 color = level == LogLevel::Error     ? ImVec4(1, 0.45f, 0.4f, 1)
                             : level == LogLevel::Warning ? ImVec4(1, 0.8f, 0.4f, 1)
                                                          : ImGui::GetStyleColorVec4(ImGuiCol_Text);
        ImGui::PushStyleColor(ImGuiCol_Text, color);
        ImGui::TextWrapped("%s", text.c_str());
        ImGui::PopStyleColor();
    }
    // Follows new lines only while the view is at the end; whoever has scrolled up keeps the
    // place.
    if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY())
        ImGui::SetScrollHereY(1);
}
} // namespace

void DebugWindows::Toggle()
{
    s_state.m_open = !s_state.m_open && Graphics::IsOpen();
    s_state.m_times = {}; // else the time while they were closed would count as one frame
    if (s_state.m_open && !IsStarted())
        Start();
    // The Pause box disappears with the windows, so the world must not stay paused.
    if (!s_state.m_open)
        World::Current().Pause(false);
}

bool DebugWindows::IsOpen()
{
    return s_state.m_open;
}

void DebugWindows::Add(const std::string& p_name, void (*p_draw)())
{
    s_state.m_others[p_name] = p_draw;
}

bool DebugWindows::TakeEvent(const SDL_Event& p_event)
{
    if (!s_state.m_open)
        return false;
    ImGui_ImplSDL2_ProcessEvent(&p_event);
    switch (p_event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEMOTION:
    case SDL_MOUSEWHEEL:
    case SDL_FINGERDOWN:
        return ImGui::GetIO().WantCaptureMouse;
    case SDL_KEYDOWN:
        // The game keeps its keys unless a text field is being edited; F1 passes even then, or
        // typing would keep the windows from closing.
        return ImGui::GetIO().WantTextInput && p_event.key.keysym.sym != SDLK_F1;
    case SDL_TEXTINPUT:
        return ImGui::GetIO().WantTextInput;
    default: // also releases: the game must see the end of each press that began in the game
        return false;
    }
}

void DebugWindows::BeginFrame()
{
    if (s_state.m_open)
        s_state.m_times.BeginFrame();
}

void DebugWindows::Draw()
{
    if (!s_state.m_open)
        return;
    // Before any ImGui work, so that the windows' own cost does not count as work of the game.
    s_state.m_times.EndWork();
    if (std::exchange(s_state.m_stepping, false))
        World::Current().Pause(true);

    // The backends supply the picture size, time and input that ImGui::NewFrame works with, so
    // they go first.
    ImGui_ImplOpenGL3_NewFrame();
    ImGui_ImplSDL2_NewFrame();
    ImGui::NewFrame();
    if (ImGui::GetIO().WantTextInput && !SDL_IsTextInputActive())
        SDL_StartTextInput(); // a text field of the game has stopped it
    BeginWindow("Time", 0.01f, 0.01f, 0.26f, 0.28f);
    DrawTime();
    ImGui::End();
    BeginWindow("Objects", 0.01f, 0.3f, 0.26f, 0.46f);
    s_state.m_inspector.DrawTree();
    ImGui::End();
    BeginWindow("Log", 0.01f, 0.77f, 0.5f, 0.22f);
    DrawLog();
    ImGui::End();
    BeginWindow("Fields", 0.69f, 0.01f, 0.3f, 0.75f);
    s_state.m_inspector.DrawSelected();
    ImGui::End();
    for (const auto& [name, draw] : s_state.m_others)
    {
        BeginWindow(name.c_str(), 0.28f, 0.01f, 0.4f, 0.5f);
        draw();
        ImGui::End();
    }
    ImGui::Render();
    ImGui_ImplOpenGL3_RenderDrawData(ImGui::GetDrawData());
}
