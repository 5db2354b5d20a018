// What the movements of a whole battle cost in each frame.
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <benchmark/benchmark.h>

namespace
{
/// 300 soldiers: half of them walk, and each strikes once a second.
void AnimateSoldiers(benchmark::State& p_state)
{
    RegisterRenderTypes();
    RegisterAnimationTypes();
    World world;
    std::vector<Ref<Animator>> animators;
    for (int i = 0; i < 300; ++i)
    {
        SceneObject& object = SceneObject::Create("Soldier");
        object.AddComponent<ModelRenderer>().m_model = Assets::Load<Model>("Soldier");
        auto& animator = object.AddComponent<Animator>();
        animator.SetController(Assets::Load<AnimatorController>("Soldier"));
        // Soldiers with an even index walk and the others stand, which makes 150 of each.
        animator.SetBool("isMoving", i % 2 == 0);
        animators.emplace_back(animator);
    }
    int frame = 0;
    for (auto _ : p_state)
    {
        // The clock is moved by hand and the world runs no frame, so the loop measures the
        // animators and their triggers without the rest of a frame.
        Clock::Current().Advance(1 / 60.0);
        // Every sixth frame triggers one tenth of the soldiers: frame 6 takes 1, 11, 21 and so on.
        // Each group's turn returns after 60 frames, which is one second.
        if (++frame % 6 == 0)
            for (std::size_t i = static_cast<std::size_t>(frame / 6) % 10; i < animators.size(); i += 10)
                animators[i]->SetTrigger("triggerAttackClose");
        Animator::StepAll();
    }
}
} // namespace
BENCHMARK(AnimateSoldiers)->Name("animation/soldiers_300")->Unit(benchmark::kMicrosecond);
