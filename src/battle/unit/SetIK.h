#pragma once
// Turns a soldier's head, and half as far the body, towards a target that is too far for a blow, while the legs keep their direction.
// Belongs on the body's model, and works after its animation.
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>

class ModelRenderer;
class Unit;

class SetIK : public Component
{
public:
    bool m_enableLookAt = true;
    float m_weight = 1;         ///< 1 while there is a target to look at, else 0; set by the component
    float m_bodyWeight = 0.5f;  ///< 0 to 1: how far the body turns towards the target
    float m_headWeight = 1;     ///< 0 to 1: how far the head turns, together with the body
    float m_eyesWeight = 0;     ///< unused: eyes are painted on
    float m_clampWeight = 0.5f; ///< limits the turn: 0 half a turn to each side, 0.5 a quarter, 1 none
    Ref<Unit> m_unit;           ///< found among the parents at the start

    void Start() override;
    void LateUpdate() override;

private:
    /// Remembers the animation's pose, so that turns don't add up while no animation plays.
    struct Part
    {
        int m_index = -1;
        glm::quat m_posed{1, 0, 0, 0};
        glm::quat m_turned{1, 0, 0, 0};
        void Turn(ModelRenderer& p_model, float p_degrees);
    };
    std::shared_ptr<Unit> Target() const;
    /// The direction of the target in degrees, positive to the right, limited by m_clampWeight.
    float AngleTo(const Unit& p_target) const;

    Ref<ModelRenderer> _model;
    Part _body, _head;

    BOOST_DESCRIBE_CLASS(SetIK, (Component), (m_enableLookAt, m_weight, m_bodyWeight, m_headWeight, m_eyesWeight, m_clampWeight), (), ())
};
