/*
 * Builds models from short JSON texts and checks the geometry that comes out as numbers, without
 * looking at a picture. MakeModel turns a text into a Model; a test then takes its rest mesh or
 * shadow mesh, or hands it to a ModelRenderer to pose its parts. The last tests load the game's
 * own files and a name that doesn't exist, and read the captured log to see what went wrong.
 */
#include "engine/render/mesh/Model.h"

#include "engine/object/Json.h"
#include "engine/render/Studio.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <glm/geometric.hpp>

using ModelTest = Studio;

namespace
{
std::shared_ptr<Model> MakeModel(const char* p_json)
{
    return Model::FromValue("Test", ReadJson(p_json).m_value);
}
} // namespace

TEST_F(ModelTest, EveryShapeShowsItsFacesOutwards)
{
    // The two plates list the same corners in opposite directions, so the faces must come out
    // right for either winding of an outline.
    for (const char* shape : {R"("box": [2, 1, 3])", R"("cylinder": [1, 2], "sides": 5)", R"("ball": [1, 2, 1], "rough": 0.1)",
                              R"("lathe": [[0, 0], [1, 0.5], [0, 2]])", R"("plate": [[-1, -1], [1, -1], [0, 1]], "depth": 0.5)",
                              R"("plate": [[0, 1], [1, -1], [-1, -1]], "depth": 0.5)"})
    {
        const auto mesh =
            MakeModel(fmt::format(R"({{"parts": {{"a": {{"shapes": [{{{}, "color": "own", "turn": [20, 30, 40]}}]}}}}}})", shape).c_str())
                ->MakeRestMesh();
        ASSERT_GT(mesh->Triangles().size(), 0u) << shape;
        for (std::size_t i = 0; i < mesh->Triangles().size(); i += 3)
        {
            const auto point = [&](std::size_t p_corner) { return mesh->Points()[mesh->Triangles()[i + p_corner]]; };
            // The cross product of two edges gives the side that the triangle faces. Comparing it
            // with the way from the centre to a corner only suits shapes without deep hollows, so
            // a new shape in the list must be of that kind.
            const glm::vec3 face = glm::cross(point(1) - point(0), point(2) - point(0));
            EXPECT_GT(glm::dot(face, point(0) - mesh->Center()), 0) << shape << ", triangle " << i / 3;
            EXPECT_GT(glm::dot(face, mesh->Normals()[mesh->Triangles()[i]]), 0) << shape << ", triangle " << i / 3;
        }
    }
}

TEST_F(ModelTest, PartsTurnAboutTheirPivotsAndCarryTheirChildren)
{
    SceneObject& object = SceneObject::Create("Soldier");
    object.SetLocalPosition({10, 0, 0});
    ModelRenderer& renderer = object.AddComponent<ModelRenderer>();
    renderer.m_model = MakeModel(R"({"parts": {
        "body": {"pivot": [0, 1, 0]},
        "armLeft": {"parent": "body", "pivot": [-1, 2, 0], "shapes": [{"box": [1, 1, 1], "at": [-1, 1, 0], "color": "skin"}]},
        "armRight": {"parent": "body", "mirror": "armLeft"},
        "weapon": {"parent": "armRight", "pivot": [1, 1, 0]}}})");
    const int weapon = renderer.FindPart("weapon");
    // A pivot is given in the model's space, not relative to the parent's pivot: (1, 1, 0) plus
    // the object's (10, 0, 0).
    EXPECT_EQ(glm::vec3(renderer.PartPlace(weapon)[3]), glm::vec3(11, 1, 0));
    renderer.m_pose[static_cast<std::size_t>(renderer.FindPart("armRight"))].m_rotation = FromEuler({0, 0, 90});
    // The mirrored arm turns about (1, 2, 0). The weapon lies at (0, -1) from there, which a
    // quarter turn takes to (1, 0): that is (2, 2, 0) in the model and (12, 2, 0) in the world.
    EXPECT_LT(glm::distance(glm::vec3(renderer.PartPlace(weapon)[3]), glm::vec3(12, 2, 0)), 1e-5f);
    EXPECT_EQ(renderer.FindPart("tail"), -1);

    const auto mesh = renderer.m_model->MakeRestMesh();
    // The box stands on its "at" and reaches from 1 to 2 in height, hence 1.5.
    EXPECT_EQ(mesh->Center(), glm::vec3(0, 1.5f, 0)) << "the mirrored arm balances the other";
}

TEST_F(ModelTest, TheShadowOfASoldierIsABoxForEachPart)
{
    std::string parts = R"("house": {"shapes": [{"box": [2, 4, 1], "color": "own"}]})";
    const auto house = MakeModel(fmt::format(R"({{"parts": {{{}}}}})", parts).c_str())->ShadowMesh();
    EXPECT_EQ(house->Points().size(), 8u) << "its faces share their corners";
    EXPECT_EQ(house->Triangles().size(), 36u);

    for (int i = 0; i < 7; ++i)
        parts += fmt::format(R"(, "limb{}": {{"shapes": [{{"ball": 1, "at": [0, 3, 0], "color": "skin"}}]}})", i);
    // The house is part 0 and the limbs are parts 1 to 7. With eight points for each part, the
    // last box starts at point 7 * 8 = 56.
    const auto soldier = MakeModel(fmt::format(R"({{"parts": {{{}}}}})", parts).c_str())->ShadowMesh();
    ASSERT_EQ(soldier->Points().size(), 8u * 8u);
    EXPECT_EQ(soldier->Parts().back(), 7);
    const glm::vec3 low = soldier->Points()[56], high = soldier->Points()[63];
    EXPECT_LT(glm::distance((low + high) * 0.5f, glm::vec3(0, 3, 0)), 0.01f);
    EXPECT_NEAR(high.x - low.x, 1.5f, 0.2f) << "less than the ball, as its corners reach farther";
}

TEST_F(ModelTest, EveryModelAndMaterialOfTheGameIsGood)
{
    const LogCapture log;
    EXPECT_GT(Assets::LoadAll<Model>().size(), 0u);
    Assets::LoadAll<Material>();
    // Trouble in loading goes to the log, so each captured line counts as a failure.
    for (const auto& line : log.Lines())
        ADD_FAILURE() << line.m_text;
}

TEST_F(ModelTest, AMissingModelIsOneLogLineAndStillSomethingToSee)
{
    const LogCapture log;
    const auto model = Assets::Load<Model>("NoSuchModel");
    ASSERT_TRUE(model);
    EXPECT_GT(model->GetMesh()->Triangles().size(), 0u);
    EXPECT_EQ(log.Lines().size(), 1u);
}
