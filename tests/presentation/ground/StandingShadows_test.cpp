// The shadows of things that stand still are part of the ground's picture. They look the same before and after they are drawn into it.
#include "presentation/ground/StandingShadows.h"

#include "app/AllTypes.h"
#include "engine/object/Json.h"
#include "engine/render/Studio.h"
#include "presentation/ground/PaintedGround.h"

namespace
{
class StandingShadowsTest : public Studio
{
protected:
    StandingShadowsTest() : Studio(false)
    {
        RegisterAllTypes();
        InstallContent(m_world);
        // Looks down on ten metres of the ground.
        m_camera->Owner().SetPosition({0, 10, 0});
        m_camera->Owner().SetLocalEuler({90, 0, 0});
        m_camera->m_orthographicSize = 5;
    }

    static void MakeGround()
    {
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetActive(false);
        auto& painted = ground.AddComponent<PaintedGround>();
        painted.m_size = {20, 20};
        painted.m_patchColor = painted.m_bladeColor = painted.m_color;
        ground.SetActive(true);
    }
    static ModelRenderer& AddPost()
    {
        SceneObject& object = SceneObject::Create("Post");
        object.m_layer = Layers::Index("Props");
        auto& post = object.AddComponent<ModelRenderer>();
        post.m_model = Model::FromValue(
            "Post", ReadJson(R"({"shadow": [1, 1], "parts": {"a": {"shapes": [{"box": [1, 2, 1], "color": "own"}]}}})").m_value);
        return post;
    }
    /// The colour of the ground beside a post at p_x, where its shadow falls.
    std::string Beside(float p_x) const { return At(0.5f + (p_x + 1.1f) / 10, 0.5f + 1.1f / 10); }
    /// Runs 30 frames without drawing, and then draws one.
    void RestAndDraw()
    {
        for (int i = 0; i < 30; ++i)
            m_world.Frame(0.02);
        Draw();
    }
};

TEST_F(StandingShadowsTest, AShadowLooksTheSameInThePictureAndOutside)
{
    if (!Draw())
        GTEST_SKIP() << "no graphics driver";
    MakeGround();
    Draw();
    const std::string sunny = Beside(0);
    ModelRenderer& post = AddPost();
    Draw();
    const std::string shady = Beside(0);
    EXPECT_NE(shady, sunny);

    RestAndDraw();
    EXPECT_TRUE(post.m_isShadowPainted);
    EXPECT_EQ(Beside(0), shady);
    EXPECT_EQ(Beside(-3), sunny);

    post.Owner().SetPosition({-3, 0, 0});
    Draw();
    EXPECT_FALSE(post.m_isShadowPainted);
    EXPECT_EQ(Beside(0), sunny) << "the picture forgets it in the same frame";
    EXPECT_EQ(Beside(-3), shady);

    RestAndDraw();
    EXPECT_TRUE(post.m_isShadowPainted);
    post.Owner().SetActive(false);
    Draw();
    EXPECT_EQ(Beside(-3), sunny);
}
} // namespace
