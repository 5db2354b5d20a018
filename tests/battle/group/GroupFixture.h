#pragma once
// The flat field of BattleFixture, with squads that each test adds.
#include "army/Army.h"
#include "battle/BattleFixture.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitMove.h"

class GroupFixture : public BattleFixture
{
protected:
    GroupFixture()
    {
        m_hero->m_isHero = true;
        SceneObject::Create("Deployment").AddComponent<DeploymentSystem>();
    }

    /// Adds a hero and p_troops troops, who stand at p_place at once.
    std::shared_ptr<SquadGroup> AddSquad(const glm::vec3& p_place, int p_troops, TeamPlayer p_team = TeamPlayer::Passive)
    {
        const auto squad = m_army->AddSquad(p_team, static_cast<int>(m_army->m_squads.size()));
        squad->m_hero = m_hero;
        squad->m_units.assign(static_cast<std::size_t>(p_troops), m_troop);
        squad->Load();
        squad->SetDeployPosition(p_place, true, false);
        return squad->m_group.Lock();
    }
    static void AddWall(const glm::vec3& p_place, const glm::vec3& p_size)
    {
        SceneObject& wall = SceneObject::Create("Wall");
        wall.SetPosition(p_place);
        auto& source = wall.AddComponent<NavMeshSource>();
        source.m_shape = NavMeshShape::Box;
        source.m_center = {0, 1, 0};
        source.m_size = p_size;
        source.m_area = "";
    }

    /// The distance of the farthest unit from the place.
    static float Spread(const SquadGroup& p_group, const glm::vec3& p_place)
    {
        float farthest = 0;
        for (const auto& unit : p_group.Units())
            farthest = std::max(farthest, glm::distance(Place(*unit), p_place));
        return farthest;
    }
    /// Runs until all units are within p_distance of their squad's place. Returns the seconds, at most p_limit.
    double TimeToGather(const std::vector<std::shared_ptr<SquadGroup>>& p_groups, const std::vector<glm::vec3>& p_places, float p_distance,
                        double p_limit)
    {
        for (double time = 0; time < p_limit; time += kFrame)
        {
            bool gathered = true;
            for (std::size_t i = 0; i < p_groups.size(); ++i)
                gathered = gathered && Spread(*p_groups[i], p_places[i]) < p_distance;
            if (gathered)
                return time;
            m_world.Frame(kFrame);
        }
        return p_limit;
    }

    const std::shared_ptr<UnitData> m_hero = MakeData("hero"), m_troop = MakeData("troop");
    const std::shared_ptr<Army> m_army = std::make_shared<Army>("");
};
