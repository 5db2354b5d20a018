#pragma once
// Soldiers that walk over the navigation mesh, rest for a while and walk on.
#include "engine/object/Component.h"

#include <string>
#include <vector>

class Animator;
class NavMeshAgent;

class GalleryCrowd : public Component
{
public:
    std::shared_ptr<SceneObject> m_soldier; ///< template with a NavMeshAgent and an Animator
    int m_count = 60;
    float m_radius = 12;                     ///< radius in metres of the area around this object where the soldiers walk
    std::vector<std::string> m_teams{"own"}; ///< names of the clothes' colours in the palette
    float m_speed = 1.6f;                    ///< metres per second

    void Start() override;
    void Update() override;
    void SetSpeed(float p_speed) { m_speed = p_speed; }

private:
    struct Walker
    {
        Ref<NavMeshAgent> m_agent;
        Ref<Animator> m_animator;
        float m_rest = 0; ///< seconds of rest left before the next walk
    };
    void Add(int p_index);
    glm::vec3 AnyPlace() const;

    std::vector<Walker> _walkers;

    BOOST_DESCRIBE_CLASS(GalleryCrowd, (Component), (m_soldier, m_count, m_radius, m_teams, m_speed, SetSpeed), (), ())
};
