/*
 * Checks the script functions that change how things look and sound: material animations, animator
 * parameters, unit sounds, visible bodies, flashes, slots and meshes. Some tests play JSON steps
 * through the SequenceSystem, others call the library directly with a waiting sequence from
 * WaitOn, which supplies the owner and the context. Time passes only through Run, so the expected
 * values follow from the seconds run so far. Results are read from the renderers, the animator,
 * the captured sounds and the log.
 */
#include "army/UnitData.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "presentation/look/MaterialAnimation.h"
#include "presentation/look/MeshSwap.h"
#include "sequence/SequenceFixture.h"
#include "sequence/engine/Script.h"
#include "sequence/library/scene/ActionSystemMaterial.h"
#include "sequence/library/scene/VisualMethods.h"
#include "session/User.h"

namespace
{
using testing::ElementsAre;

class LookActionsTest : public SequenceFixture
{
protected:
    LookActionsTest() { InstallAnimation(m_world); }

    /// Starts a sequence that only waits. Tests call the library's functions with it.
    Sequence& WaitOn(const Ref<Object>& p_owner, SceneObject& p_object)
    {
        // The steps hang on an event that no test here raises, so the sequence stays idle. back()
        // picks the one just started, as the agent may hold earlier ones.
        SequenceSystem::PlaySequence(Make(R"({ "Never": [["Tell", "x"]] })"), nullptr, p_owner, p_object, nullptr);
        return *SequenceSystem::Agent(p_owner)->Sequences().back();
    }
    // Over its one second _Scale rises linearly from 0 to 1, so its value equals the seconds
    // elapsed: 0.25 after Run(0.25). A null material means no swap at that end.
    static std::shared_ptr<MaterialAnimation> Blink(int p_priority, std::shared_ptr<Material> p_start, std::shared_ptr<Material> p_end)
    {
        auto animation = std::make_shared<MaterialAnimation>();
        animation->m_priority = p_priority;
        animation->m_time = 1;
        animation->m_swapAtStart.m_material = std::move(p_start);
        animation->m_swapAtEnd.m_material = std::move(p_end);
        MaterialAnimationFloat scale;
        scale.m_name = "_Scale";
        scale.m_value = Ease::Linear;
        animation->m_animatedFloats = {scale};
        return animation;
    }
    // Each material is a separate copy with its own name, so a test can tell by the name which
    // look is showing.
    static std::shared_ptr<Material> NewMaterial(const char* p_name)
    {
        auto material = Material::Default()->Copy();
        material->m_assetName = p_name;
        return material;
    }
    /// Runs frames of at most a quarter of a second, which is the clock's limit.
    void Run(double p_seconds)
    {
        // Run(0.9) gives frames of 0.25, 0.25, 0.25 and 0.15. The bound of 0.001 keeps a rounding
        // remainder from adding one more tiny frame.
        for (; p_seconds > 0.001; p_seconds -= 0.25)
            m_world.Frame(std::min(p_seconds, 0.25));
    }
    void Play(std::string_view p_steps, const std::shared_ptr<Dictionary>& p_context = {})
    {
        // Doubled braces are literal ones for fmt, and p_steps is a comma-separated list of step
        // arrays that lands inside the OnStart array.
        SequenceFixture::Play(Make(fmt::format(R"({{ "OnStart": [{}] }})", p_steps)), m_owner, p_context);
    }

    const std::shared_ptr<Material> m_ice = NewMaterial("ice"), m_skin = NewMaterial("skin"), m_fire = NewMaterial("fire");
};

TEST_F(LookActionsTest, OnlyAMoreImportantLookReplacesAUnits)
{
    auto& body = m_owner.AddComponent<ModelRenderer>();
    const auto unit = std::make_shared<Unit>();
    unit->m_transform = m_owner;
    Sequence& sequence = WaitOn(unit, m_owner);

    ActionSystemMaterial::AnimateMaterial(sequence, Blink(2, m_ice, m_skin), false, false);
    Run(0.25);
    // The suffix shows that the renderer now has its own instance, so the animated float is not
    // written to the shared ice material.
    EXPECT_EQ(body.SharedMaterial()->Name(), "ice (Instance)");
    EXPECT_FLOAT_EQ(body.SharedMaterial()->GetFloat("_Scale"), 0.25f);
    // Equal priority is not enough: 2 against a running 2 is refused, and even its start material
    // is not applied.
    ActionSystemMaterial::AnimateMaterial(sequence, Blink(2, m_fire, nullptr), false, false);
    EXPECT_EQ(body.SharedMaterial()->Name(), "ice (Instance)");

    // The replaced look leaves its end material, which shows because the new look has no start material.
    ActionSystemMaterial::AnimateMaterial(sequence, Blink(3, nullptr, m_fire), false, false);
    EXPECT_EQ(body.SharedMaterial()->Name(), "skin");
    Run(0.9);
    EXPECT_FLOAT_EQ(body.SharedMaterial()->GetFloat("_Scale"), 0.9f);
    // 1.1 seconds have now passed, more than the animation's one, so the end material is in place
    // under its plain name, no longer as an instance.
    Run(0.2);
    EXPECT_EQ(body.SharedMaterial()->Name(), "fire") << "at the end without a last frame at full progress";
    Run(0.2);
    // Only the ModelRenderer added above is left on the owner, so a finished look leaves no
    // component behind.
    EXPECT_EQ(m_owner.Components().size(), 1u);
}

TEST_F(LookActionsTest, AnObjectsNewLookReplacesAnyOther)
{
    auto& body = m_owner.AddComponent<ModelRenderer>();
    Sequence& sequence = WaitOn(m_owner, m_owner);
    ActionSystemMaterial::AnimateMaterialGeneric(sequence, Blink(5, m_ice, m_skin), false, false, {}, true);
    Run(0.1);
    // The last argument, true, lets priority 1 push out the running 5, which the priority rule of
    // the previous test would refuse.
    ActionSystemMaterial::AnimateMaterialGeneric(sequence, Blink(1, nullptr, m_fire), false, false, {}, true);
    EXPECT_EQ(body.SharedMaterial()->Name(), "ice (Instance)") << "the first one's end never comes";
    Run(1.1);
    EXPECT_EQ(body.SharedMaterial()->Name(), "fire");

    SceneObject& other = SceneObject::Create("other");
    auto& otherBody = other.AddComponent<ModelRenderer>();
    sequence.m_context->Set("shown", Share(other));
    ActionSystemMaterial::AnimateMaterialVariableGeneric(sequence, Blink(1, m_ice, nullptr), "shown", false, false, {}, true);
    // No frame has run since the call, so this is still the plain material without the instance
    // suffix.
    EXPECT_EQ(otherBody.SharedMaterial()->Name(), "ice");
    // A name that the context lacks is an error for a direct caller and not silently skipped.
    EXPECT_THROW(ActionSystemMaterial::AnimateMaterialVariableGeneric(sequence, Blink(1, m_ice, nullptr), "gone", false, false, {}, true),
                 std::runtime_error);
}

TEST_F(LookActionsTest, SequencesDriveTheStateMachineOfTheirOwner)
{
    auto& animator = m_owner.AddComponent<Animator>();
    const auto controller = std::make_shared<AnimatorController>();
    // The JSON literals give the parameters their types: 1.0 a float, false a bool and 0 an
    // integer. The fades below start from this speed of 1.
    controller->m_parameters = ReadJson(R"({ "speed": 1.0, "isMoving": false, "count": 0 })").m_value;
    AnimatorLayer layer;
    layer.m_states.resize(1);
    layer.m_states[0].m_name = "Idle";
    controller->m_layers = {layer};
    ASSERT_EQ(controller->Prepare(), "");
    animator.SetController(controller);
    // The owner is bound to its animator before any script plays, because the steps name only
    // parameters and must find the animator through their owner.
    SequenceSystem::Bind(m_owner, m_owner, animator);

    Play(R"(["SetBoolAnim", "isMoving", true], ["SetIntAnim", "count", 3], ["SetFloatAnim", "speed", 3, 1])");
    EXPECT_TRUE(animator.GetBool("isMoving"));
    EXPECT_EQ(animator.GetInteger("count"), 3);
    Run(0.5);
    // Halfway through the one-second fade from 1 to 3.
    EXPECT_FLOAT_EQ(animator.GetFloat("speed"), 2);
    Play(R"(["SetFloatAnim", "speed", 0, 1])"); // starts from the present value
    Run(0.5);
    // Halfway from 2 to 0. The first fade was only half done, and had it gone on towards 3 beside
    // the second, this value would be disturbed.
    EXPECT_FLOAT_EQ(animator.GetFloat("speed"), 1);
    Run(0.6);
    EXPECT_FLOAT_EQ(animator.GetFloat("speed"), 0);
    // With a duration of 0 the target is reached within the next frame, however short.
    Play(R"(["SetFloatAnim", "speed", 5, 0])");
    Run(0.01);
    EXPECT_FLOAT_EQ(animator.GetFloat("speed"), 5);

    Play(R"(["EnableAnimator", false])");
    EXPECT_FALSE(animator.IsEnabled());
    // A missing variable and an unknown object are both passed over without a message; the
    // searched text is part of both step names.
    Play(R"(["TriggerAnimVariable", "none"], ["TriggerAnimGeneric", "Nobody", "wave"])");
    EXPECT_EQ(m_log.Count("Trigger"), 0);
}

TEST_F(LookActionsTest, UnitsHaveVoices)
{
    SceneObject::Create("Audio").AddComponent<AudioGlobalEmitter>().m_listener = SceneObject::Create("Listener");
    SoundCapture sound;
    const auto unit = std::make_shared<Unit>();
    unit->m_transform = m_owner;
    unit->m_unitData = std::make_shared<UnitData>();
    // Only the death sound is set. The selection step therefore adds no event, and two events
    // remain of three steps.
    unit->m_unitData->m_soundDeath = "Unit_Dies";
    const auto cries = Make(R"({ "OnStart": [["PlayEventUnitDeath"], ["PlayEventUnitSelection"], ["PlayEvent", "UI_PopUp"]] })");
    SequenceSystem::PlaySequence(cries, nullptr, unit, m_owner, nullptr);
    EXPECT_THAT(sound.Events(), ElementsAre("Unit_Dies", "UI_PopUp"));
    sound.Clear();
    // This time the owner is a plain object, so the death step has no unit to give a voice to.
    // Three requests for the same track give two events: a repeat plays again only when the last
    // argument is true.
    Play(
        R"(["PlayEventUnitDeath"], ["PlayMusic", "Music_Camp", false], ["PlayMusic", "Music_Camp", false], ["PlayMusic", "Music_Camp", true])");
    EXPECT_THAT(sound.Events(), ElementsAre("Music_Camp", "Music_Camp"));
}

TEST_F(LookActionsTest, OneOfSeveralBodiesIsShown)
{
    std::vector<Ref<ModelRenderer>> bodies;
    for (int i = 0; i < 5; ++i)
        bodies.emplace_back(SceneObject::Create("body", &m_owner).AddComponent<ModelRenderer>());
    // One digit for each body in order of creation, so 00100 means that only index 2 is enabled.
    const auto shown = [&]
    {
        std::string text;
        for (const auto& body : bodies)
            text += body->IsEnabled() ? '1' : '0';
        return text;
    };
    Play(R"(["ToggleSkinnedMeshRenderer", 2, -1])");
    EXPECT_EQ(shown(), "00100");
    // The second number is an index to leave untouched: 4 is switched on, 2 stays on, and the
    // others are off.
    Play(R"(["ToggleSkinnedMeshRenderer", 4, 2])");
    EXPECT_EQ(shown(), "00101") << "the third keeps its state";
    // If inactive objects were skipped, index 0 would fall on the second body and the result would
    // be 01000.
    bodies[0]->Owner().SetActive(false);
    Play(R"(["ToggleSkinnedMeshRenderer", 0, -1])");
    EXPECT_EQ(shown(), "10000") << "sleeping ones count";
}

TEST_F(LookActionsTest, UnitsFlashAndThingsLookAtEachOther)
{
    auto& body = m_owner.AddComponent<ModelRenderer>();
    const auto unit = std::make_shared<Unit>();
    unit->m_transform = m_owner;
    SceneObject& stone = SceneObject::Create("stone");
    SceneObject& head = SceneObject::Create("Head", &m_owner);
    head.SetLocalPosition({4, 0, 0});
    // The stone among the targets is no unit, and n is a number where an object is needed; each
    // causes one of the messages counted below.
    const auto context = Context({{"@targets", Value::List{unit, Share(stone)}}, {"stone", Share(stone)}, {"n", 1}});
    SequenceSystem::PlaySequence(Make(R"({ "OnStart": [["ChangeColor", 0.5, false], ["EnableTrail", true, true],
                                 ["SetEffectOrigin", "_Parameter", "MyHero", "", ""], ["LookAtObject", "stone", "@self", "Head"],
                                 ["LookAtObject", "stone", "n", "Head"], ["EnableSlot", "@self", "Head", false]] })"),
                                 context, unit, m_owner, nullptr);
    EXPECT_EQ(body.OwnMaterial().GetVector("_FlashColor"), glm::vec4(0.5f));
    EXPECT_EQ(m_log.Count("ChangeColor works on units only"), 1) << "after the first, who has changed";
    // The vector is the place of Head, 4 along x, with 1 as its fourth component.
    EXPECT_EQ(body.OwnMaterial().GetVector("_Parameter"), glm::vec4(4, 0, 0, 1)) << "without a group he is his own hero";
    // The stone stands at the origin and Head at x = 4, so facing it means looking along +x.
    EXPECT_NEAR(stone.Forward().x, 1, 1e-5f);
    EXPECT_EQ(m_log.Count("LookAtObject"), 1);
    EXPECT_FALSE(head.IsActiveSelf());
}

TEST_F(LookActionsTest, AUnitHoldsThingsAndChangesItsBody)
{
    auto& body = m_owner.AddComponent<ModelRenderer>();
    const auto unit = std::make_shared<Unit>();
    unit->m_transform = m_owner;
    // The unit is put on the side opposite to the user's, whichever that is, because the swap
    // below fills only m_mesh_opp.
    unit->m_team = User::Team() == TeamPlayer::Active ? TeamPlayer::Passive : TeamPlayer::Active;
    // The Ref turns false once the object is destroyed, so it can be tested afterwards without
    // touching a dead object.
    const Ref<SceneObject> torch = SceneObject::Create("Torch", &SceneObject::Create("HandRight", &m_owner));
    Sequence& sequence = WaitOn(unit, m_owner);
    sequence.m_context->Set("bearer", unit);
    // ResizeObject finds its list in the agent's context, whereas the slot functions below find
    // bearer in the sequence's own.
    SequenceSystem::Agent(unit)->m_context->Set("grown", Value::List{Share(m_owner)});

    const auto swap = std::make_shared<MeshSwap>();
    swap->m_mesh_opp = std::make_shared<Model>();
    VisualMethods::SwapMeshData(sequence, swap);
    EXPECT_EQ(body.m_model, swap->m_mesh_opp);
    VisualMethods::ResizeObject(sequence, "grown", 2);
    EXPECT_EQ(m_owner.LocalScale(), glm::vec3(2));
    // An unknown bearer is ignored, but a known one whose slot lacks the named object raises a
    // ScriptError. The torch must survive both calls.
    VisualMethods::DestroySceneObjectInSlot(sequence, "nobody", FxSlotName::HandRight, "Torch", 0);
    EXPECT_THROW(VisualMethods::DestroySceneObjectInSlot(sequence, "bearer", FxSlotName::HandRight, "Shield", 0), ScriptError);
    EXPECT_TRUE(torch);
    VisualMethods::DestroySceneObjectInSlot(sequence, "bearer", FxSlotName::HandRight, "Torch", 0);
    EXPECT_FALSE(torch);
}
} // namespace
