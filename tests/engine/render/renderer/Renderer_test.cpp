/*
 * Checks what renderers do with materials, particles and trails over time. The tests put
 * components into the fixture's world and step it in frames of 0.02 seconds, so counts of
 * particles follow from rates and lifetimes. Only the trail's test needs a graphics driver, as it
 * reads colours from the drawn picture.
 */
#include "engine/render/renderer/Renderer.h"

#include "engine/render/Studio.h"
#include "engine/render/renderer/ParticleSystem.h"
#include "engine/render/renderer/TrailRenderer.h"

using RendererTest = Studio;

TEST_F(RendererTest, AnOwnMaterialIsACopyThatOthersDoNotSee)
{
    MeshRenderer& first = AddSquare("#FFFFFF", {0, 0, 0});
    MeshRenderer& second = AddSquare("#FFFFFF", {0, 0, 0});
    const auto shared = Material::Create(Assets::Load<Shader>("Lit"));
    shared->m_assetName = "Props";
    first.SetMaterial(shared);
    second.SetMaterial(shared);

    // The first call copies the shared material and puts the copy in its place on this renderer;
    // later calls return that copy until SetMaterial is called again.
    Material& own = first.OwnMaterial();
    own.SetColor("_ArmyColor", {1, 0, 0, 0.3f});
    EXPECT_EQ(own.Name(), "Props (Instance)");
    EXPECT_EQ(first.SharedMaterial().get(), &own);
    EXPECT_EQ(&first.OwnMaterial(), &own) << "only one copy";
    EXPECT_EQ(second.SharedMaterial(), shared);
    EXPECT_EQ(shared->GetColor("_ArmyColor"), Color());

    first.SetMaterial(shared);
    EXPECT_NE(&first.OwnMaterial(), shared.get()) << "a new shared material is copied again";
}

TEST_F(RendererTest, MaterialsKnowTheirShadersValues)
{
    const auto material = Material::Create(Assets::Load<Shader>("Lit"));
    const ShaderName flash("_FlashColor");
    EXPECT_TRUE(material->Has("_ArmyColor"));
    EXPECT_FALSE(material->Has("_MainTex"));
    EXPECT_EQ(material->GetColor(flash.Id()), (Color{1, 1, 1, 0})) << "the default from the shader's text";
    material->SetColor("_FlashColor", {1, 0, 0, 1});
    EXPECT_EQ(material->GetColor(flash), (Color{1, 0, 0, 1}));
}

TEST_F(RendererTest, ParticlesLiveTheirTimeAndStopWhenTold)
{
    SceneObject& object = SceneObject::Create("Dust");
    ParticleSystem& dust = object.AddComponent<ParticleSystem>();
    dust.m_rate = 10;
    dust.m_lifetime = {0.5f, 0.5f};
    // 100 frames are two seconds, well past the lifetime. 10 particles a second that live 0.5
    // seconds leave about 5 at a time.
    for (int i = 0; i < 100; ++i)
        m_world.Frame(0.02);
    EXPECT_NEAR(static_cast<double>(dust.Count()), 5, 1);
    dust.Stop();
    EXPECT_TRUE(dust.IsAlive());
    // Stop ends the supply but leaves the living particles alone. These 0.6 seconds outlast the
    // 0.5 that the youngest has left.
    for (int i = 0; i < 30; ++i)
        m_world.Frame(0.02);
    EXPECT_FALSE(dust.IsAlive());
}

TEST_F(RendererTest, FeetRaiseParticlesAsFarAsTheyGo)
{
    SceneObject& foot = SceneObject::Create("Foot");
    ParticleSystem& drops = foot.AddComponent<ParticleSystem>();
    drops.m_rate = 0;
    drops.m_perMetre = 10;
    // With a minute to live no particle dies during the test, so a difference in Count is the
    // number of new ones.
    drops.m_lifetime = {60, 60};
    const auto go = [&](float p_metres)
    {
        const std::size_t before = drops.Count();
        foot.SetPosition(foot.Position() + glm::vec3(p_metres, 0, 0));
        m_world.Frame(0.02);
        return drops.Count() - before;
    };
    EXPECT_EQ(go(3), 0u) << "whoever has made it puts it in its place";
    // 1.1 metres at 10 per metre. Each step is worth 5.5 particles, hence the tolerance of one.
    EXPECT_NEAR(static_cast<double>(go(0.55f) + go(0.55f)), 11, 1);
    EXPECT_EQ(go(0), 0u);
    EXPECT_EQ(go(20), 0u) << "nobody runs that fast: he went through a gate";
}

TEST_F(RendererTest, ATrailFollowsItsObjectOnlyWhileItEmits)
{
    SceneObject& object = SceneObject::Create("Blade");
    TrailRenderer& trail = object.AddComponent<TrailRenderer>();
    trail.SetMaterial(Material::Create(Assets::Load<Shader>("Unlit")));
    trail.m_startWidth = trail.m_endWidth = 1;
    trail.m_time = 1;
    // The 0.3 seconds that this takes are less than m_time, so the trail is still whole when it is
    // drawn.
    for (float x = -1; x <= 0.5f; x += 0.1f)
    {
        object.SetLocalPosition({x, 0, 0});
        m_world.Frame(0.02);
    }
    if (!Draw())
        FAIL() << "no graphics driver";
    // The picture spans -1 to 1, so 0.25 is x = -0.5, on the path, and 0.9 is x = 0.8, beyond its
    // end near 0.5.
    EXPECT_NE(At(0.25f, 0.5f), "#000000");
    EXPECT_EQ(At(0.9f, 0.5f), "#000000") << "nothing runs ahead";
    trail.Clear();
    // Clear removes the trail so far, and without emitting the next frame adds nothing to it.
    trail.m_emitting = false;
    Draw();
    EXPECT_EQ(At(0.25f, 0.5f), "#000000");
}
