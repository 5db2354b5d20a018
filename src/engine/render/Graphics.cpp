#include "engine/render/Graphics.h"

#include "engine/content/Assets.h"
#include "engine/object/Clock.h"
#include "engine/platform/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/ImageEffect.h"
#include "engine/render/Light.h"

#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <cstdlib>
#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <malloc.h>
#include <optional>
#include <string_view>
#include <utility>

/// Memory that the software driver still holds at the end isn't a leak of ours, but the leak checker of test builds sometimes reports it.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:swrast_dri.so\n" // its name in Debian 12
           "leak:libgallium\n"
           "leak:libEGL_mesa";
}

/// The leak checker guesses where a library's thread-local memory begins. A wrong guess sometimes crashed a test program at its end.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}

namespace
{
SDL_Window* s_window = nullptr;
SDL_GLContext s_context = nullptr;
glm::ivec2 s_size{1280, 720};
std::function<void(const Camera*)> s_interfaceDrawer;
std::function<std::uint64_t()> s_interfaceFingerprint;
std::function<void()> s_debugDrawer;
bool s_isPresented = true; ///< the window shows everything that was drawn
GLsync s_frames[2]{};      ///< fences after the last two frames, the older one first; null when there is none to wait for

/// Waits until the driver has drawn all frames but the last. Otherwise they pile up in its memory when nothing else waits for it: without a
/// screen, and on a busy machine. One frame may wait, so that the processor can prepare the next one meanwhile.
void WaitForOlderFrame()
{
    constexpr GLuint64 kLongest = 1'000'000'000; // nanoseconds; a driver that has lost its device may never answer
    if (!s_frames[0])
        return;
    glClientWaitSync(s_frames[0], GL_SYNC_FLUSH_COMMANDS_BIT, kLongest);
    glDeleteSync(std::exchange(s_frames[0], nullptr));
}

void Clear(const Camera& p_camera)
{
    glDepthMask(GL_TRUE);
    const Color& color = p_camera.m_clearColor;
    glClearColor(color.r, color.g, color.b, color.a);
    if (p_camera.m_clearMode == ClearMode::Color)
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    else if (p_camera.m_clearMode != ClearMode::Nothing)
        glClear(GL_DEPTH_BUFFER_BIT);
}

/// Sets the state that code outside this folder draws with: plain alpha blending, no depth test, no culling.
void SetPlainState()
{
    glBindVertexArray(0);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
}

void DrawObjects(const Camera& p_camera)
{
    static DrawList list;
    list.Begin(p_camera);
    // By index, so that a renderer's Draw may enable another one.
    for (std::size_t i = 0; i < Renderer::Running().size(); ++i)
        if (Renderer* renderer = Renderer::Running()[i].Get(); renderer && (p_camera.m_cullingMask >> renderer->Owner().m_layer & 1))
            renderer->Draw(list);
    list.Draw();
}

/// Draws what the camera sees. Textures begin with their top row, so pictures for them are drawn upside down, which also reverses the
/// direction of all triangles.
void DrawInto(const Camera& p_camera, const RenderTexture* p_target)
{
    RenderTexture::Bind(p_target);
    const glm::vec3 flip(1, p_target ? -1 : 1, 1);
    Shader::SetShared("_ViewProjection", glm::scale(glm::mat4(1), flip) * p_camera.ViewProjection());
    Shader::SetShared("_TargetFlip", glm::vec4(p_target ? 1 : -1));
    glFrontFace(p_target ? GL_CCW : GL_CW);
    Clear(p_camera);
    if (p_camera.m_clearMode == ClearMode::Sky)
    {
        static const auto sky = Material::Create(Assets::Load<Shader>("Sky"));
        ImageEffect::Copy(*Texture::White(), p_target, *sky);
    }
    DrawObjects(p_camera);
    SetPlainState();
    if (s_interfaceDrawer && p_camera.m_cullingMask != 0)
        s_interfaceDrawer(&p_camera);
}

std::vector<std::shared_ptr<ImageEffect>> EffectsOf(const Camera& p_camera)
{
    std::vector<std::shared_ptr<ImageEffect>> effects;
    for (const auto& component : p_camera.Owner().Components())
        if (auto effect = std::dynamic_pointer_cast<ImageEffect>(component); effect && effect->IsRunning())
            effects.push_back(std::move(effect));
    return effects;
}

/// State of a picture without renderers: tells whether it must be drawn again.
struct StillPicture
{
    struct View
    {
        Ref<Camera> m_camera;
        ClearMode m_clearMode;
        Color m_clearColor;
        std::uint32_t m_cullingMask;
        glm::mat4 m_matrix;
        std::shared_ptr<RenderTexture> m_target;
        std::vector<std::shared_ptr<ImageEffect>> m_effects;
        bool operator==(const View&) const = default;
    };
    glm::ivec2 m_size{0};
    std::vector<View> m_views;
    std::uint64_t m_interface = 0;
    unsigned m_textures = 0;
    bool operator==(const StillPicture&) const = default;
};
std::optional<StillPicture> s_still; ///< state of the picture drawn last; none when the next one must be drawn anyway

/// The present state of the picture; none while a camera sees a renderer.
std::optional<StillPicture> MeasureStillPicture()
{
    const auto cameras = Camera::Running();
    std::uint32_t seen = 0;
    for (const auto& camera : cameras)
        seen |= camera->m_cullingMask;
    if (std::ranges::any_of(Renderer::Running(),
                            [=](const Ref<Renderer>& p_each) { return p_each && (seen >> p_each->Owner().m_layer & 1); }))
        return std::nullopt;
    StillPicture picture{.m_size = s_size, .m_views = {}, .m_textures = Texture::UpdateCount()};
    for (const auto& camera : cameras)
        picture.m_views.push_back({camera, camera->m_clearMode, camera->m_clearColor, camera->m_cullingMask, camera->ViewProjection(),
                                   camera->Target(), EffectsOf(*camera)});
    if (s_interfaceFingerprint)
        picture.m_interface = s_interfaceFingerprint();
    return picture;
}

std::shared_ptr<RenderTexture> TakePicture(glm::ivec2 p_size, std::size_t p_index)
{
    static std::shared_ptr<RenderTexture> pictures[2];
    auto& picture = pictures[p_index];
    if (!picture || picture->Width() != p_size.x || picture->Height() != p_size.y)
        picture = RenderTexture::Create(p_size.x, p_size.y, true);
    return picture;
}

/// Fills p_picture with what earlier cameras have drawn, for a camera that draws over it.
void CopyShown(const RenderTexture* p_target, const RenderTexture& p_picture)
{
    if (p_target)
        return ImageEffect::Copy(*p_target, &p_picture);
    const auto screen = Texture::Create(1, 1, Texture::Format::Rgba);
    RenderTexture::Bind(nullptr);
    glBindTexture(GL_TEXTURE_2D, screen->Id());
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, 0, 0, s_size.x, s_size.y, 0);
    static const auto copy = Material::Create(Assets::Load<Shader>("Copy"));
    copy->SetFloat("_TargetFlip", -1); // the screen keeps its rows from the bottom
    ImageEffect::Copy(*screen, &p_picture, *copy);
}

void DrawCamera(const Camera& p_camera)
{
    const std::shared_ptr<RenderTexture> target = p_camera.Target();
    const auto effects = EffectsOf(p_camera);
    if (effects.empty())
        return DrawInto(p_camera, target.get());
    const glm::ivec2 size = p_camera.PixelSize();
    if (p_camera.m_clearMode == ClearMode::Depth || p_camera.m_clearMode == ClearMode::Nothing)
        CopyShown(target.get(), *TakePicture(size, 0));
    DrawInto(p_camera, TakePicture(size, 0).get());
    for (std::size_t i = 0; i < effects.size(); ++i)
        effects[i]->Apply(*TakePicture(size, i % 2), i + 1 == effects.size() ? target.get() : TakePicture(size, (i + 1) % 2).get());
}

/// Keeps freed memory in the process, and takes new memory in large pieces. The software driver takes and frees large blocks in every
/// frame: returning them to the system each time would cost about as much as the drawing.
void KeepFreedMemory()
{
    constexpr int much = 1 << 30, piece = 1 << 26;
    mallopt(M_TOP_PAD, piece);
    mallopt(M_TRIM_THRESHOLD, much);
    mallopt(M_MMAP_THRESHOLD, much);
}

/// Loads the desktop OpenGL library in advance. Otherwise each OpenGL function would search for it at the first call.
void LoadDesktopLibrary()
{
    SDL_LoadObject("libGL.so.1");
}

void CloseWindow()
{
    if (s_context)
        SDL_GL_DeleteContext(s_context);
    if (s_window)
        SDL_DestroyWindow(s_window);
    s_context = nullptr;
    s_window = nullptr;
}

/// The place of a window of s_size in the middle of the first screen, in points. With `p_fits`, a window that is too large for the screen's
/// free area becomes smaller, in the same shape.
SDL_Rect PlaceWindow(bool p_fits)
{
    constexpr int kTitle = 40, kBorder = 6; // those of large window managers; the real ones are known only after the window has opened
    SDL_Rect area{};
    if (!p_fits || Graphics::IsOffscreen() || SDL_GetDisplayUsableBounds(0, &area) != 0 || SDL_RectEmpty(&area))
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, s_size.x, s_size.y};
    const glm::ivec2 room(area.w - 2 * kBorder, area.h - kTitle - kBorder);
    const glm::ivec2 size = Graphics::Fit(s_size, room), corner = (room - size) / 2; // corner of the window's frame
    return {area.x + corner.x, area.y + corner.y, size.x, size.y};
}

bool MakeWindow(const std::string& p_title, const SDL_Rect& p_place, int p_samples)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, p_samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, p_samples);
    constexpr unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    s_window = SDL_CreateWindow(p_title.c_str(), p_place.x, p_place.y, p_place.w, p_place.h, flags);
    s_context = s_window ? SDL_GL_CreateContext(s_window) : nullptr;
    if (!s_context)
        CloseWindow();
    return s_context != nullptr;
}

/// Whether the processor draws in place of a graphics chip.
bool IsDrawnBySoftware()
{
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
}

/// Opens a window with anti-aliasing. False when the device can't, or draws by software, where it would more than double the work.
bool MakeSmoothWindow(const std::string& p_title, const SDL_Rect& p_place)
{
    if (!MakeWindow(p_title, p_place, 4))
        return false;
    if (!IsDrawnBySoftware())
        return true;
    CloseWindow();
    return false;
}
} // namespace

bool Graphics::Open(const std::string& p_title, int p_width, int p_height, bool p_fits)
{
    SetSize(p_width, p_height);
    if (s_window)
    {
        SDL_SetWindowSize(s_window, p_width, p_height);
        return true;
    }
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // by default the device can't dim its screen
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    {
        Log::Warning("no window: {}", SDL_GetError());
        return false;
    }
    if (IsOffscreen())
        KeepFreedMemory();
    LoadDesktopLibrary();
    const SDL_Rect place = PlaceWindow(p_fits);
    if ((IsOffscreen() || !MakeSmoothWindow(p_title, place)) && !MakeWindow(p_title, place, 0))
    {
        Log::Warning("no pictures: {}", SDL_GetError());
        return false;
    }
    // Waits for the screen's refresh. Some drivers can't, or only claim to: then the frame loop limits the rate.
    SDL_GL_SetSwapInterval(1);
    // Assets that live until the end of the process must not call a driver that is gone by then.
    std::atexit([] { s_window = nullptr; });
    return true;
}

glm::ivec2 Graphics::Fit(glm::ivec2 p_size, glm::ivec2 p_room)
{
    const glm::vec2 size(p_size), share = glm::vec2(p_room) / size;
    return glm::round(size * std::min({1.0f, share.x, share.y}));
}

bool Graphics::IsOffscreen()
{
    return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
}

bool Graphics::IsOpen()
{
    return s_window != nullptr;
}

SDL_Window* Graphics::Window()
{
    return s_window;
}

glm::ivec2 Graphics::Size()
{
    return s_size;
}

void Graphics::SetSize(int p_width, int p_height)
{
    s_size = glm::max(glm::ivec2(p_width, p_height), 1);
}

void Graphics::MeasureWindow()
{
    glm::ivec2 size(0);
    if (s_window)
        SDL_GL_GetDrawableSize(s_window, &size.x, &size.y);
    // A minimised window may have no size: the game keeps the last one.
    if (size.x > 0 && size.y > 0)
        s_size = size;
}

void Graphics::DrawWhenChanged()
{
    if (!s_window)
        return;
    std::optional<StillPicture> picture = MeasureStillPicture();
    if (picture && picture == s_still)
        return;
    DrawFrame();
    s_still = std::move(picture);
}

void Graphics::DrawNext()
{
    s_still.reset();
}

void Graphics::DrawFrame()
{
    if (!s_window)
        return;
    WaitForOlderFrame();
    s_isPresented = false;
    s_still.reset();
    Light::Apply();
    Shader::SetShared("_Time", glm::vec4(static_cast<float>(Clock::Current().Time())));
    RenderTexture::Bind(nullptr);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    for (const auto& camera : Camera::Running())
        DrawCamera(*camera);
    RenderTexture::Bind(nullptr);
    SetPlainState();
    if (s_interfaceDrawer)
        s_interfaceDrawer(nullptr);
    if (s_debugDrawer)
        s_debugDrawer();
    s_frames[0] = std::exchange(s_frames[1], glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
}

void Graphics::Present()
{
    if (s_window && !std::exchange(s_isPresented, true))
        SDL_GL_SwapWindow(s_window);
}

double Graphics::RefreshTime()
{
    SDL_DisplayMode mode{};
    const bool isKnown = s_window && SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(s_window), 0), &mode) == 0;
    return 1.0 / (isKnown && mode.refresh_rate > 0 ? mode.refresh_rate : 60);
}

void Graphics::SetInterfaceDrawer(std::function<void(const Camera*)> p_drawer, std::function<std::uint64_t()> p_fingerprint)
{
    s_interfaceDrawer = std::move(p_drawer);
    s_interfaceFingerprint = std::move(p_fingerprint);
}

void Graphics::SetDebugDrawer(std::function<void()> p_drawer)
{
    s_debugDrawer = std::move(p_drawer);
}

std::vector<std::uint8_t> Graphics::ReadPixels()
{
    if (!s_window)
        return {};
    const auto row = static_cast<std::size_t>(s_size.x) * 4, rows = static_cast<std::size_t>(s_size.y);
    std::vector<std::uint8_t> pixels(row * rows), fromTop(row * rows);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, s_size.x, s_size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (std::size_t i = 0; i < rows; ++i)
        std::copy_n(pixels.begin() + static_cast<std::ptrdiff_t>((rows - 1 - i) * row), row,
                    fromTop.begin() + static_cast<std::ptrdiff_t>(i * row));
    return fromTop;
}

bool Graphics::SavePicture(const std::string& p_file)
{
    std::vector<std::uint8_t> pixels = ReadPixels();
    if (pixels.empty())
        return false;
    // The alpha of the window is no part of the picture: the file must be opaque.
    for (std::size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), s_size.x, s_size.y, 32, s_size.x * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_RWops* file = SDL_RWFromFile(p_file.c_str(), "wb");
    const bool isMade = surface && file && IMG_SavePNG_RW(surface, file, 0) == 0;
    const bool saved = (!file || SDL_RWclose(file) == 0) && isMade; // only closing the file tells that the disk is full
    if (!saved)
        Log::Error("the picture {} can't be saved: {}", p_file, SDL_GetError());
    SDL_FreeSurface(surface);
    return saved;
}
