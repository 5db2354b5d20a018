/*
 * Makes clips, controllers and Animators known to the engine, ties both kinds of asset to their
 * folders and reader, and adds the steps of Animators and Tweens to a world's animation phase.
 */
#include "engine/animation/AnimationSetup.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentFile.h"
#include "engine/content/FieldReader.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace
{
template <class T>
std::shared_ptr<Asset> Read(const std::filesystem::path& p_file)
{
    const ContentFile file(p_file);
    if (!file.IsGood())
        return nullptr;
    auto asset = std::make_shared<T>();
    AssetResolver names;
    ReadFields(file, file.Content(), Type::Get(typeid(T)), *asset, names, {});
    // Prepare works on the fields, so it must follow ReadFields. A mistake it finds is only
    // reported; the asset is returned all the same.
    if (const std::string problem = asset->Prepare(); !problem.empty())
        file.Complain(file.Content(), {}, problem);
    return asset;
}
} // namespace

void RegisterAnimationTypes()
{
    RegisterType<AnimationClip>();
    RegisterType<AnimatorController>();
    RegisterType<Animator>();
    Assets::AddKind<AnimationClip>("animations", {".json"}, &Read<AnimationClip>);
    Assets::AddKind<AnimatorController>("animators", {".json"}, &Read<AnimatorController>);
}

void InstallAnimation(World& p_world)
{
    p_world.AddSystem(Phase::Animation, &Animator::StepAll);
    p_world.AddSystem(Phase::Animation, &Tween::StepAll);
}
