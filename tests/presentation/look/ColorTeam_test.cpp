#include "presentation/look/ColorTeam.h"

#include "app/AllTypes.h"
#include "battle/unit/Unit.h"
#include "core/look/ColorPalette.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/effect/FxStep.h"
#include "presentation/look/ColorTeamSystem.h"
#include "session/SessionState.h"

#include <gtest/gtest.h>

namespace
{
class ColorTeamTest : public testing::Test
{
protected:
    ColorTeamTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        m_object = SceneObject::Create("Body");
        m_team = m_object->AddComponent<ColorTeam>();
    }
    ~ColorTeamTest() override { Session::SetState(m_before); }

    MeshRenderer& AddSurface(const char* p_shader)
    {
        MeshRenderer& surface = SceneObject::Create("Surface", m_object.Get()).AddComponent<MeshRenderer>();
        surface.SetMaterial(Material::Create(Assets::Load<Shader>(p_shader)));
        return surface;
    }

    UserState m_before = Session::State();
    World m_world;
    Ref<SceneObject> m_object;
    Ref<ColorTeam> m_team;
};

TEST_F(ColorTeamTest, ThePlayerSeesHisOwnSideInHisColour)
{
    struct Case
    {
        UserState m_state;
        TeamPlayer m_team;
        const char* m_key;
    };
    for (const Case& each : {Case{UserState::PlayingActive, TeamPlayer::Active, "UnitPlayer"},
                             {UserState::PlayingActive, TeamPlayer::Passive, "UnitOpponent"},
                             {UserState::PlayingPassive, TeamPlayer::Passive, "UnitPlayer"},
                             {UserState::PlayingPassive, TeamPlayer::Active, "UnitPVP"},
                             {UserState::EditingActive, TeamPlayer::Passive, "UnitPlayer"}})
    {
        Session::SetState(each.m_state);
        m_team->SetTeam(each.m_team, false);
        EXPECT_EQ(m_team->ColorKey(), each.m_key);
    }
}

TEST_F(ColorTeamTest, OnlySurfacesWithAnArmyColourArePaintedAndKeepItsStrength)
{
    MeshRenderer &cloth = AddSurface("Lit"), &ground = AddSurface("Unlit");
    const auto shared = cloth.SharedMaterial(), plain = ground.SharedMaterial();
    shared->SetColor("_ArmyColor", {1, 1, 1, 0.3f});
    m_team->m_customColor = {0.2f, 0.4f, 0.6f, 1};
    m_team->SetTeam(TeamPlayer::Active, false, true);
    EXPECT_EQ(cloth.SharedMaterial()->GetColor("_ArmyColor"), (Color{0.2f, 0.4f, 0.6f, 0.3f}));
    EXPECT_EQ(shared->GetColor("_ArmyColor").r, 1) << "others who share the material are not painted";
    EXPECT_EQ(ground.SharedMaterial(), plain);
}

TEST_F(ColorTeamTest, TheEffectsOfUnitsBearTheirSidesColour)
{
    Session::SetState(UserState::PlayingActive);
    MeshRenderer& cloth = AddSurface("Lit");
    ColorTeamSystem::Instance();
    m_world.Frame(0.02);
    const Quorvel::FxStep step;
    const auto colorAfter = [&](const Value& p_source)
    {
        NotificationSystem::Publish(Quorvel::InstantiateFxEvent(*m_object, step, p_source));
        return cloth.SharedMaterial()->GetColor("_ArmyColor");
    };
    EXPECT_EQ(colorAfter(Value(glm::vec3(0))), Color()) << "not from a unit";
    const auto unit = std::make_shared<Unit>();
    unit->m_team = TeamPlayer::Active;
    EXPECT_EQ(colorAfter(Value(unit)), ColorPalette::Get("UnitPlayer"));
}
} // namespace
