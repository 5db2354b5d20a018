/*
 * Tests the small components that change how objects look: fading a material value, passing on an
 * object's size, animated colours and the list of named materials. The first two write into the
 * "_Scale" of a tiny shader, and the fixture reads it back after each frame.
 */
#include "app/AllTypes.h"
#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/look/FadeMaterialValue.h"
#include "presentation/look/MaterialAnimation.h"
#include "presentation/look/MaterialCollection.h"
#include "presentation/look/ScaleUpdate.h"

#include <gtest/gtest.h>

namespace
{
class LookTest : public testing::Test
{
protected:
    LookTest()
    {
        RegisterAllTypes();
        m_object = SceneObject::Create("Object");
        m_renderer = m_object->AddComponent<MeshRenderer>();
        m_renderer->SetMaterial(Material::Create(Shader::FromText("Test", "[mesh]\nuniform float _Scale;\n[fragment]\n")));
    }
    // The material is fetched anew at every call, so the value is right even if a component has
    // replaced it.
    float Value() const { return m_renderer->SharedMaterial()->GetFloat("_Scale"); }

    World m_world;
    Ref<SceneObject> m_object;
    Ref<MeshRenderer> m_renderer;
};

TEST_F(LookTest, AFadeIsGradualOnlyFromZero)
{
    auto& fade = m_object->AddComponent<FadeMaterialValue>();
    fade.m_renderer = m_renderer;
    fade.m_propertyName = "_Scale";
    m_world.Frame(0.1);
    fade.FadeValue(1, 0.5f);
    m_world.Frame(0.1);
    // After 0.1 of 0.5 seconds the fade from 0 to 1 stands at 0.2.
    EXPECT_NEAR(Value(), 0.2f, 0.01f);
    for (int i = 0; i < 5; ++i)
        m_world.Frame(0.1);
    EXPECT_EQ(Value(), 1);
    fade.FadeValue(3, 0.5f);
    m_world.Frame(0.1);
    // The value was 1 and not 0, so it jumps. A gradual fade would be at 1.4 now.
    EXPECT_EQ(Value(), 3);
    // Setting the value to 0 counts at once, without a frame in between, so the next call fades
    // from zero again.
    fade.FadeValue(0, 0);
    fade.FadeValue(1, 0.5f);
    m_world.Frame(0.1);
    EXPECT_NEAR(Value(), 0.2f, 0.01f);
}

TEST_F(LookTest, AMaterialKnowsTheSizeOfItsObject)
{
    m_object->AddComponent<ScaleUpdate>();
    m_object->SetLocalScale(glm::vec3(3));
    m_world.Frame(0.1);
    // The material gets 1.5 for a scale of 3, which is half of it.
    EXPECT_EQ(Value(), 1.5f);
}

TEST_F(LookTest, AnimatedColorsArePlainWithoutPaletteNames)
{
    MaterialAnimationColor color;
    color.m_value = Gradient({{0, {0, 0, 0, 1}}, {1, {1, 0.5f, 0, 1}}});
    EXPECT_EQ(color.AnimatedColor(1), (Color{1, 0.5f, 0, 1}));
}

TEST_F(LookTest, ScreensFindTheirMaterials)
{
    for (const char* const name : {"UI_Saturate", "UI_Desaturate", "UI_Desaturate_dark"})
        EXPECT_TRUE(MaterialCollection::Get(name)) << name;
    // Names are compared with their capitals, so this one finds nothing.
    EXPECT_FALSE(MaterialCollection::Get("UI_saturate"));
}
} // namespace
