/*
 * Gives the signed-in player plans, opens them in the editor and touches the map at places in the
 * world. A plan must be added before its map is opened, and OpenPlan returns only after the scene
 * has loaded and run for 1.5 seconds. The finger comes after that, since each touch is projected
 * through the main camera of the loaded scene.
 */
#pragma once
// CampVisit with plans to open, and a finger on the map.
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "army/UnitData.h"
#include "engine/render/Camera.h"
#include "plan/edit/OrderOptionSystem.h"
#include "presentation/camera/CameraFade.h"
#include "world/Map.h"

#include <algorithm>

class PlanVisit : public CampVisit
{
protected:
    /// Adds a plan with up to six squads, each led by a different hero who brings tokens.
    static std::shared_ptr<Army> AddPlan(const char* p_map, int p_squads)
    {
        static constexpr glm::vec3 kPlaces[]{{0, 0, 8}, {-7, 0, 9}, {7, 0, 10}, {0, 0, 15}, {-9, 0, 15}, {9, 0, 16}};
        const auto plan = std::make_shared<Army>(Assets::Load<Map>(p_map));
        const auto peasant = Session::FindUnit("unit.peasant.name");
        // Takes heroes in the order of AllUnits until the plan has p_squads of them, or fewer if
        // the heroes run out. The squad's index picks its place, so p_squads must not exceed the
        // six entries of kPlaces.
        for (const auto& hero : Session::AllUnits())
            if (hero->m_isHero && std::ssize(plan->m_squads) < p_squads)
            {
                const auto squad = plan->AddSquad(TeamPlayer::Passive, static_cast<int>(plan->m_squads.size()));
                squad->m_hero = hero;
                squad->SetDeployPosition(kPlaces[squad->m_index], false, false);
                squad->m_units.assign(6, peasant);
                plan->m_modifiers[hero->m_nameKey] = {"Tokens"};
            }
        User::AddPlan(plan);
        return plan;
    }
    void OpenPlan(const char* p_map)
    {
        Session::LoadUserOutpost(Assets::Load<Map>(p_map));
        WaitForScene();
    }
    void WaitForScene()
    {
        FinishLoading();
        Live(1.5); // squads reach their places
    }

    // --- The finger on the map ---
    static glm::vec2 ScreenPoint(const glm::vec3& p_place) { return glm::vec2(Camera::Main()->WorldToScreen(p_place)); }
    void Hold(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchDown, ScreenPoint(p_place)); }
    void Move(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchMove, ScreenPoint(p_place)); }
    void LetGo(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchUp, ScreenPoint(p_place)); }
    void Drag(const glm::vec3& p_from, const glm::vec3& p_to)
    {
        constexpr int kSteps = 8;
        Hold(p_from);
        // The cast keeps the division from being a whole-number one, which would give 0 until the
        // last step. With 8 steps the finger goes 1/8, 2/8 and so on, and reaches p_to before it
        // is lifted there.
        for (int i = 1; i <= kSteps; ++i)
            Move(glm::mix(p_from, p_to, static_cast<float>(i) / kSteps));
        LetGo(p_to);
    }
};
