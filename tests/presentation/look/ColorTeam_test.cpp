/*
 * Checks that units, effects and tokens appear in the colour of their side as the player sees it.
 * The colour goes into the "_ArmyColor" of materials and into the colour of trails. It can come
 * from SetTeam, from an event that names the unit behind an effect, or from the object's own
 * start. As the session state decides which side is the player's, the tests set it before they
 * paint, and the fixture puts the former state back.
 */
#include "presentation/look/ColorTeam.h"

#include "app/AllTypes.h"
#include "battle/unit/Unit.h"
#include "core/look/ColorPalette.h"
#include "core/pool/PoolSystem.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/TrailRenderer.h"
#include "presentation/effect/FxStep.h"
#include "presentation/look/ColorTeamSystem.h"
#include "session/SessionState.h"

#include <gmock/gmock.h>

namespace
{
class ColorTeamTest : public testing::Test
{
protected:
    ColorTeamTest()
    {
        // Types and content have to be in place before the first object is made, because the tests
        // load shaders and templates by name.
        RegisterAllTypes();
        InstallContent(m_world);
        m_object = SceneObject::Create("Body");
        m_team = m_object->AddComponent<ColorTeam>();
    }
    ~ColorTeamTest() override { Session::SetState(m_before); }

    MeshRenderer& AddSurface(const char* p_shader)
    {
        MeshRenderer& surface = SceneObject::Create("Surface", m_object.Get()).AddComponent<MeshRenderer>();
        // Each surface gets a material of its own, so painting one cannot show on another by
        // accident.
        surface.SetMaterial(Material::Create(Assets::Load<Shader>(p_shader)));
        return surface;
    }

    /// The colours of all surfaces that show a side, and of all trails.
    static std::vector<Color> ColorsOf(const SceneObject& p_effect)
    {
        std::vector<Color> colors;
        for (const auto& renderer : p_effect.GetComponentsInChildren<Renderer>(true))
        {
            const Material& material = *renderer->SharedMaterial();
            // The alpha of this colour is the strength of the paint. Surfaces with strength 0 show
            // no side and are left out. For the others alpha is set to 1, so that the result can
            // be compared with a palette colour.
            if (const Color color = material.GetColor("_ArmyColor"); material.Has("_ArmyColor") && color.a > 0)
                colors.push_back(color.WithAlpha(1));
            // Trails carry their colour in the component itself, so it is taken whatever their
            // material holds.
            if (const auto* const trail = dynamic_cast<const TrailRenderer*>(renderer.get()))
                colors.push_back(trail->m_color);
        }
        return colors;
    }
    static std::shared_ptr<Unit> UnitOf(TeamPlayer p_team)
    {
        const auto unit = std::make_shared<Unit>();
        unit->m_team = p_team;
        return unit;
    }

    // Taken before the constructor's body and before any test changes the state, which is shared
    // by the whole program.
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
    // The same team can need different colours: the passive side is the opponent for an attacker,
    // but the player's own for a defender and in the editor. An active side that is seen by the
    // defender has a third key, "UnitPVP".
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
    MeshRenderer &cloth = AddSurface("Lit"), &ground = AddSurface("Ground");
    const auto shared = cloth.SharedMaterial(), plain = ground.SharedMaterial();
    // With a strength of 0.3 and a custom colour of 0.2, 0.4, 0.6, 1 the result must be 0.2, 0.4,
    // 0.6, 0.3. The alpha of the custom colour is not used.
    shared->SetColor("_ArmyColor", {1, 1, 1, 0.3f});
    m_team->m_customColor = {0.2f, 0.4f, 0.6f, 1};
    m_team->SetTeam(TeamPlayer::Active, false, true);
    EXPECT_EQ(cloth.SharedMaterial()->GetColor("_ArmyColor"), (Color{0.2f, 0.4f, 0.6f, 0.3f}));
    EXPECT_EQ(shared->GetColor("_ArmyColor").r, 1) << "others who share the material are not painted";
    // The same material object is expected, not just an equal one. A surface without an army
    // colour must not even get a copy.
    EXPECT_EQ(ground.SharedMaterial(), plain);
}

TEST_F(ColorTeamTest, TheEffectsOfUnitsBearTheirSidesColour)
{
    Session::SetState(UserState::PlayingActive);
    MeshRenderer& cloth = AddSurface("Lit");
    // Called for its effect: the system has to exist before the events below are published, since
    // it is what paints the objects they name.
    ColorTeamSystem::Instance();
    m_world.Frame(0.02);
    const Quorvel::FxStep step;
    const auto colorAfter = [&](const Value& p_source)
    {
        NotificationSystem::Publish(Quorvel::InstantiateFxEvent(*m_object, step, p_source));
        // The material is fetched after the event, because painting gives the surface a new one.
        return cloth.SharedMaterial()->GetColor("_ArmyColor");
    };
    // The source here is a mere position. It has no team, so the surface keeps the colour it had.
    EXPECT_EQ(colorAfter(Value(glm::vec3(0))), Color()) << "not from a unit";
    const auto unit = UnitOf(TeamPlayer::Active);
    EXPECT_EQ(colorAfter(Value(unit)), ColorPalette::Get("UnitPlayer"));
}

TEST_F(ColorTeamTest, PooledEffectsForgetTheirLastOwner)
{
    Session::SetState(UserState::PlayingActive);
    // Starts with an empty pool, so that no effect left by an earlier test is handed out.
    PoolSystem::Clear();
    ColorTeamSystem::Instance();
    m_world.Frame(0.02);
    const auto friendly = UnitOf(TeamPlayer::Active), hostile = UnitOf(TeamPlayer::Passive);
    int painted = 0;
    for (const std::string& name : Assets::TemplateNames())
    {
        const auto effect = Assets::LoadTemplate(name);
        const auto* const team = effect->GetComponent<ColorTeam>();
        // Effects that take their colour at their own start are left out here, as they do not wait
        // for an event.
        if (!name.starts_with("fx/") || !team || team->m_colorOnStart)
            continue;
        ++painted;
        const SceneObject* last = nullptr;
        // The order matters: the hostile owner has to replace the friendly colour, and the spawn
        // without an owner has to clear the hostile one.
        for (const auto& [owner, color] : {std::pair(Value(friendly), ColorPalette::Get("UnitPlayer")),
                                           {Value(hostile), ColorPalette::Get("UnitOpponent")},
                                           {Value(), Color()}})
        {
            SceneObject& shown = PoolSystem::Spawn(*effect);
            // The pool must return the same object each time. With a new one the test would say
            // nothing about colours left from the last owner.
            EXPECT_TRUE(!last || last == &shown) << name;
            last = &shown;
            NotificationSystem::Publish(Quorvel::InstantiateFxEvent(shown, {}, owner));
            // Each also accepts an empty list, so it is checked separately that the effect shows a
            // colour at all.
            EXPECT_THAT(ColorsOf(shown), testing::AllOf(testing::Not(testing::IsEmpty()), testing::Each(color))) << name;
            PoolSystem::Despawn(&shown);
        }
    }
    // Guards against a filter that skips every template and lets the test pass without having
    // tested anything.
    EXPECT_GE(painted, 6);
}

/// No unit has made these objects: they start in the colour of ColorTeam::m_defaultTeam.
TEST_F(ColorTeamTest, TokensAndTurtlesShowTheirSideFromTheStart)
{
    struct Case
    {
        const char* m_template;
        const char* m_inAttack;
        const char* m_inReplay;
    };
    // The colours of the two states are exchanged, and the turtle has them the other way round
    // from the tokens.
    for (const Case& each : {Case{"fx/TokenIce", "UnitOpponent", "UnitPlayer"},
                             {"fx/TokenSpikes", "UnitOpponent", "UnitPlayer"},
                             {"fx/TokenTeleport", "UnitOpponent", "UnitPlayer"},
                             {"fx/Stag", "UnitOpponent", "UnitPlayer"},
                             {"skills/TroopShield_Passive", "UnitOpponent", "UnitPlayer"},
                             {"battle/Turtle", "UnitPlayer", "UnitOpponent"}})
        for (const UserState state : {UserState::PlayingActive, UserState::WatchingReplay})
        {
            // The state is set before the object is made, because the colour is chosen when the
            // object starts.
            Session::SetState(state);
            const Ref<SceneObject> object = Instantiate(*Assets::LoadTemplate(each.m_template));
            m_world.Frame(0.02);
            const Color color = ColorPalette::Get(state == UserState::PlayingActive ? each.m_inAttack : each.m_inReplay);
            // One matching surface or trail is enough here, since the object may have parts in
            // other colours.
            EXPECT_THAT(ColorsOf(*object), testing::Contains(color)) << each.m_template;
            Destroy(object.Get());
        }
}
} // namespace
