#pragma once
// The window with its OpenGL ES 3 context, and the frame's drawing as a whole.
//
// Drawing goes camera by camera, in their order: opaque, then sorted transparent objects, then the canvases in the scene, then those that
// stand before this camera. After the last camera come the canvases over the screen.
//
// While no camera sees a renderer, a picture that would equal the last one is neither drawn nor shown again. This saves a phone's battery.
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

class Camera;
struct SDL_Window;

class Graphics
{
public:
    /// Opens the window (or the offscreen surface, with SDL_VIDEODRIVER=offscreen), or resizes the open one. False, with one log line, when
    /// the machine can't. With `p_fits`, a new window that is too large for the screen becomes smaller, in the same shape.
    static bool Open(const std::string& p_title, int p_width, int p_height, bool p_fits = false);
    /// The largest size up to `p_size` that has its shape and fits into `p_room`.
    static glm::ivec2 Fit(glm::ivec2 p_size, glm::ivec2 p_room);
    static bool IsOpen();
    static bool IsOffscreen(); ///< pictures go to memory in place of a screen; ask only after Open has succeeded
    static SDL_Window* Window();

    /// Size of the picture in pixels, never 0: that of Open or SetSize, until MeasureWindow takes over the window's.
    static glm::ivec2 Size();
    static void SetSize(int p_width, int p_height);

    /// Takes over the window's size; the Input phase of the frame calls it.
    static void MeasureWindow();
    /// Draws the frame unless it would look like the last one; the Drawing phase of the frame calls it. Renderers may always move, so only
    /// pictures without them are kept.
    static void DrawWhenChanged();
    /// Makes sure that the next frame is drawn, for changes outside of cameras and canvases. Has no effect while a frame is drawn.
    static void DrawNext();
    /// Draws the frame even if nothing has changed.
    static void DrawFrame();
    /// Shows the frame that was drawn. Without a new one it does nothing and doesn't wait for the screen.
    static void Present();
    /// Seconds between two pictures of the screen that shows the window; 1/60 when unknown.
    static double RefreshTime();

    /// Sets what draws the interface: called with each camera that sees any layer, after its objects, and with null at the end. Alpha
    /// blending is on then, depth test and culling are off. For a camera, the shaders' "_ViewProjection" is its matrix, upside down when it
    /// draws into a texture. The fingerprint is another number whenever the interface looks different.
    static void SetInterfaceDrawer(std::function<void(const Camera* p_camera)> p_drawer, std::function<std::uint64_t()> p_fingerprint);
    /// Sets what draws the debug windows, last of all. While open, they request each picture (DrawNext).
    static void SetDebugDrawer(std::function<void()> p_drawer);

    /// The picture drawn last and not yet presented, RGBA, rows from the top; empty without a window. SavePicture writes it as PNG; false
    /// when it can't.
    static std::vector<std::uint8_t> ReadPixels();
    static bool SavePicture(const std::string& p_file);
};
