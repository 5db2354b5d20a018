/*
 * Measures what laying out and drawing canvases costs in four situations: nothing changed, one
 * text changed, a camera moving past signs, and a list being dragged. Each benchmark builds its
 * scene outside the measured loop and changes at most one thing in it per pass before it calls
 * CanvasSystem. The three that only lay out need no window; the one with signs opens one, because
 * it also draws.
 */
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/text/Text.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

namespace
{
// Called by each scene itself, since a benchmark may be run alone.
void Register()
{
    static const bool registered = (RegisterUiTypes(), true);
    (void)registered;
}

/// A screen with 100 rows of five cells, each with a text.
struct Screen
{
    // One canvas, 100 rows, 500 cells and 500 texts, 1101 objects in all. The first layout is done
    // here to keep it out of the measured time.
    Screen()
    {
        Register();
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<VerticalLayout>();
        for (int row = 0; row < 100; ++row)
        {
            SceneObject& line = SceneObject::Create("Row", &canvas);
            line.AddComponent<HorizontalLayout>();
            for (int cell = 0; cell < 5; ++cell)
                m_last = &SceneObject::Create("Text", &SceneObject::Create("Cell", &line)).AddComponent<Text>();
        }
        CanvasSystem::Layout();
    }
    World m_world;
    Text* m_last = nullptr;
};

void Unchanged(benchmark::State& p_state)
{
    const Screen screen;
    for (auto _ : p_state)
        CanvasSystem::Layout();
}
BENCHMARK(Unchanged)->Name("interface/unchanged_1000")->Unit(benchmark::kMicrosecond);

void OneTextChanged(benchmark::State& p_state)
{
    const Screen screen;
    int number = 0;
    for (auto _ : p_state)
    {
        // A new number makes the text differ from the last one in each pass; from 9 to 10 it also
        // grows longer.
        screen.m_last->m_text = std::to_string(++number);
        CanvasSystem::Layout();
    }
}
BENCHMARK(OneTextChanged)->Name("interface/one_text_changed_1000")->Unit(benchmark::kMicrosecond);

/// 200 signs in the scene, each with a bar and a number, drawn while the camera moves.
void SignsInScene(benchmark::State& p_state)
{
    // Must come before Open, as SDL reads the variable when its video starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    Register();
    const World world;
    SceneObject& eye = SceneObject::Create("Camera");
    eye.m_tag = "MainCamera";
    const Camera& camera = eye.AddComponent<Camera>();
    for (int i = 0; i < 200; ++i)
    {
        SceneObject& sign = SceneObject::Create("Sign", &SceneObject::Create("House"));
        sign.AddComponent<Canvas>().m_mode = CanvasMode::World;
        // A grid of 20 by 10 signs at slightly different depths: sign 45 stands at (-5, -3, 23).
        sign.SetPosition({i % 20 - 10, i / 20 - 5, 20 + i % 7});
        sign.SetLocalScale(glm::vec3(0.01f));
        SceneObject::Create("Bar", &SceneObject::Create("Back", &sign)).AddComponent<Image>();
        SceneObject::Create("Number", &sign).AddComponent<Text>().m_text = "12:45";
    }
    for (auto _ : p_state)
    {
        // So small a step that 10,000 passes move the camera by one unit.
        eye.SetPosition(eye.Position() + glm::vec3(0.0001f, 0, 0));
        CanvasSystem::Layout();
        CanvasSystem::Draw(&camera);
    }
}
BENCHMARK(SignsInScene)->Name("interface/signs_in_scene_200")->Unit(benchmark::kMicrosecond);

/// A chat of 100 wrapped messages that is dragged: nothing changes but its place.
void ScrollMessages(benchmark::State& p_state)
{
    Register();
    const World world;
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    SceneObject& list = SceneObject::Create("List", &canvas);
    list.AddComponent<VerticalLayout>().m_expandWidth = true;
    // The height follows the messages, so the 100 below is only a start. The width of 400 stays,
    // less 10 of padding on either side: the texts wrap at 380.
    list.AddComponent<ContentSizeFitter>().m_vertical = FitMode::Preferred;
    list.GetComponent<RectTransform>()->SetSizeDelta({400, 100});
    for (int i = 0; i < 100; ++i)
    {
        SceneObject& bubble = SceneObject::Create("Bubble", &list);
        bubble.AddComponent<VerticalLayout>().m_expandWidth = true;
        bubble.GetComponent<VerticalLayout>()->m_padding = {10, 10, 10, 10};
        SceneObject::Create("Text", &bubble).AddComponent<Text>().m_text =
            "Has anybody seen the scouts? They should be back with the others by now.";
    }
    for (auto _ : p_state)
    {
        list.SetLocalPosition(list.LocalPosition() + glm::vec3(0, 1, 0));
        CanvasSystem::Layout();
    }
}
BENCHMARK(ScrollMessages)->Name("interface/scroll_100_messages")->Unit(benchmark::kMicrosecond);
} // namespace
