/*
 * Builds a small world with a tilted camera over a bounded map and turns finger gestures into
 * timed input for it. A test calls OpenMap first, because that creates the camera, pan and zoom
 * and sets the screen size by which points become pixels. Down, Up and Slide then only queue
 * events, and Play sorts them, feeds them frame by frame and leaves the queue empty. Fingers that
 * were not lifted stay down for the next Play.
 */
#pragma once
// A map with its camera, and scripted touches on a screen of any size.
#include "app/AllTypes.h"
#include "engine/content/ContentSetup.h"
#include "engine/input/InputRecording.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/canvas/Canvas.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"
#include "presentation/input/InputSystem.h"
#include "session/SessionState.h"
#include "world/Map.h"
#include "world/MapBounds.h"

#include <gtest/gtest.h>

class MapFixture : public testing::Test
{
protected:
    static constexpr double kFrame = 1.0 / 60;

    MapFixture()
    {
        RegisterAllTypes();
        // Input, events and session state are shared by the whole program, so they are set back
        // before the world's systems are installed.
        Input::Reset();
        EventSystem::Reset();
        Session::SetState(UserState::EditingActive);
        InstallContent(m_world);
        InstallInput(m_world);
        InstallUi(m_world);
    }
    ~MapFixture() override { Input::Reset(); }

    /// A map of 120 by 120 metres with its middle in view, on a screen of p_screen pixels.
    void OpenMap(glm::ivec2 p_screen)
    {
        Graphics::SetSize(p_screen.x, p_screen.y);
        SceneObject::Create("Input").AddComponent<InputSystem>();
        auto& bounds = SceneObject::Create("Bounds").AddComponent<MapBounds>();
        // The corners are seen from above: top left has the smallest x and the greatest z, bottom
        // right the reverse. Both axes run from -60 to 60.
        bounds.m_topLeft = Mark({-60, 0, 60});
        bounds.m_bottomRight = Mark({60, 0, -60});
        // At 20 metres up and 20 back, a camera tilted down by 45 degrees looks at the origin.
        bounds.m_cameraPos = Mark({0, 20, -20});
        SceneObject& eye = SceneObject::Create("Camera");
        eye.m_tag = "MainCamera";
        eye.SetLocalEuler({45, 0, 0});
        m_camera = eye.AddComponent<Camera>();
        m_camera->m_orthographic = true;
        m_camera->m_orthographicSize = 10;
        m_pan = eye.AddComponent<CameraPan>();
        m_pan->m_inertia = true;
        m_zoom = eye.AddComponent<CameraZoom>();
        // One frame lets the new components start before a test touches them.
        Frames(1);
    }
    /// A bar over the upper third of the screen.
    void ShowBar()
    {
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.AddComponent<Canvas>().Fit();
        RectTransform& bar = SceneObject::Create("Bar", &canvas).AddComponent<Image>().GetRect();
        // With no size of its own, the bar fills its anchors: the full width, and the height from
        // 0.67 to 1.
        bar.SetAnchors({0, 0.67f}, {1, 1});
        bar.SetSizeDelta({0, 0});
        Frames(1);
    }
    static SceneObject& Mark(const glm::vec3& p_place)
    {
        SceneObject& mark = SceneObject::Create("Mark");
        mark.SetPosition(p_place);
        return mark;
    }

    // --- Fingers. Points are shares of the screen, times are seconds after the start of the next Play. ---
    void Down(double p_time, int p_finger, glm::vec2 p_point) { Add(p_time, Input::Event::Kind::TouchDown, p_finger, p_point); }
    void Up(double p_time, int p_finger, glm::vec2 p_point) { Add(p_time, Input::Event::Kind::TouchUp, p_finger, p_point); }
    void Slide(double p_from, double p_to, int p_finger, glm::vec2 p_start, glm::vec2 p_end)
    {
        // Moves are spaced by kFrame even when Play runs at another rate, so a gesture is the same
        // at every frame rate. The first comes one step after p_from and the last ends exactly on
        // p_end. A slide shorter than one step has no moves.
        const int steps = static_cast<int>((p_to - p_from) / kFrame);
        for (int i = 1; i <= steps; ++i)
            Add(p_from + i * kFrame, Input::Event::Kind::TouchMove, p_finger,
                p_start + (p_end - p_start) * (static_cast<float>(i) / static_cast<float>(steps)));
    }
    /// Runs frames up to this time with the fingers' events, and calls p_check after each frame.
    void Play(
        double p_until, const std::function<void()>& p_check = [] {})
    {
        // Gestures of several fingers may be queued in any order. The stable sort keeps events of
        // the same time as they were queued, so a press stays ahead of a release.
        std::ranges::stable_sort(_events, {}, &std::pair<double, Input::Event>::first);
        InputRecording recording;
        for (const auto& [time, event] : _events)
            recording.Add(time, event);
        _events.clear();
        for (double time = 0; time < p_until; time += m_frame)
        {
            // The events that are due go in before the frame that has to react to them. Those
            // later than the last frame are lost with the recording.
            recording.Play(time);
            m_world.Frame(m_frame);
            p_check();
        }
    }
    // Steps of kFrame without new events, whatever m_frame says; used to let things settle.
    void Frames(int p_count)
    {
        while (p_count-- > 0)
            m_world.Frame(kFrame);
    }

    static glm::vec2 Pixels(glm::vec2 p_point) { return p_point * glm::vec2(Graphics::Size()); }
    // Depends on where the camera is now. The same share of the screen gives another place after a
    // drag, which is how tests see that the ground followed the finger.
    static glm::vec3 Ground(glm::vec2 p_point) { return Map::MapPositionFromInput(Pixels(p_point)); }

    double m_frame = kFrame; ///< seconds between two frames of Play
    World m_world;
    Ref<Camera> m_camera;
    Ref<CameraPan> m_pan;
    Ref<CameraZoom> m_zoom;

private:
    void Add(double p_time, Input::Event::Kind p_kind, int p_finger, glm::vec2 p_point)
    {
        // Pixels are worked out when the event is queued: (0.5, 0.5) on a screen of 1280 by 720
        // becomes (640, 360). A later change of size doesn't move it.
        _events.emplace_back(p_time, Input::Event{p_kind, p_finger, Pixels(p_point), 0, {}});
    }

    std::vector<std::pair<double, Input::Event>> _events;
};
