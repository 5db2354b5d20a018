/*
 * Measures how long a layout of a large interface takes, once with nothing changed and once after
 * a change to a single text. Both benchmarks build the same Screen outside the timed loop, and its
 * constructor does the first, complete layout, so the loops time only the repeated ones.
 */
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasSystem.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiSetup.h"

#include <benchmark/benchmark.h>

namespace
{
/// A screen full of rows: 1000 rectangles, half of them texts.
struct Screen
{
    Screen()
    {
        // A static's initializer runs once, so further screens don't register the types again.
        static const bool registered = (RegisterUiTypes(), true);
        (void)registered;
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<VerticalLayout>();
        // 100 rows of 5 cells with a text in each make 500 cells and 500 texts.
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
        // The growing number makes the text differ in each round; a constant one would be a change
        // only once.
        screen.m_last->m_text = std::to_string(++number);
        CanvasSystem::Layout();
    }
}
BENCHMARK(OneTextChanged)->Name("interface/one_text_changed_1000")->Unit(benchmark::kMicrosecond);
} // namespace
