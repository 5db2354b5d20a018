#pragma once
// Lets a soldier look at whom he is going to shoot: his head, and half as far his body, turn from where his legs point to.
// Stands on the body's model, and works after its animation.
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>

class ModelRenderer;
class Unit;

class SetIK : public Component
{
public:
    bool m_enableLookAt = true;
    float m_weight = 1;         ///< of the whole; 0 without a target out of the reach of a blow. The component sets it
    float m_bodyWeight = 0.5f;  ///< 0 to 1: what part of the way the body turns,
    float m_headWeight = 1;     ///< and the head with it
    float m_eyesWeight = 0;     ///< unused: eyes are painted on
    float m_clampWeight = 0.5f; ///< 0: all the way round, 1: not at all, 0.5: a quarter turn to each side
    Ref<Unit> m_unit;           ///< found among the parents at the start

    void Start() override;
    void LateUpdate() override;

private:
    /// A part that animation may have posed anew since the last turn, or not.
    struct Part
    {
        int m_index = -1;
        glm::quat m_posed{1, 0, 0, 0};
        glm::quat m_turned{1, 0, 0, 0};
        void Turn(ModelRenderer& p_model, float p_degrees);
    };
    std::shared_ptr<Unit> Target() const;
    /// Degrees to the right, within the clamp.
    float AngleTo(const Unit& p_target) const;

    Ref<ModelRenderer> _model;
    Part _body, _head;

    BOOST_DESCRIBE_CLASS(SetIK, (Component), (m_enableLookAt, m_weight, m_bodyWeight, m_headWeight, m_eyesWeight, m_clampWeight), (), ())
};
