#pragma once
// The window with its OpenGL ES 3 context, and the frame's drawing as a whole.
//
// Drawing goes camera by camera, in their order: opaque, then sorted transparent objects, then the canvases that lie
// in its scene, then those that stand before that camera. After the last camera come the canvases over the screen. Nothing here decides anything in the game.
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
    /// Opens the window (or the offscreen surface, with SDL_VIDEODRIVER=offscreen). False, with one log line, when the
    /// machine can't: the game then runs without pictures.
    static bool Open(const std::string& p_title, int p_width, int p_height);
    static bool IsOpen();
    static SDL_Window* Window();

    /// Size of the picture in pixels, also without a window (as asked, or as SetSize says in tests).
    /// The same from one end of a frame to the other, and never without area.
    static glm::ivec2 Size();
    static void SetSize(int p_width, int p_height);

    /// Takes over the window's size; the Input phase of the frame calls it.
    static void MeasureWindow();
    /// Draws every camera and canvas of the world; the Drawing phase of the frame calls it.
    static void DrawFrame();
    /// Shows the drawn frame (swap).
    static void Present();

    /// The interface's part of the picture: called with each camera that sees anything, after its objects, and with null at the end.
    /// It finds alpha blending on, depth test and culling off, and the camera's matrix as the shaders' "_ViewProjection".
    static void SetInterfaceDrawer(std::function<void(const Camera* p_camera)> p_drawer);
    /// Drawn after everything else: the debug windows.
    static void SetDebugDrawer(std::function<void()> p_drawer);

    /// The picture drawn last and not yet presented, RGBA, rows from the top. SavePicture writes it as PNG; false when it can't.
    static std::vector<std::uint8_t> ReadPixels();
    static bool SavePicture(const std::string& p_file);
};
