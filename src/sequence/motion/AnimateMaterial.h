#pragma once
// Plays a MaterialAnimation on the objects of a MaterialTarget. ActionSystemMaterial adds it, at most one to an object: it can be started
// anew, and removes itself when the animation is over.
#include "engine/object/Component.h"
#include "sequence/library/scene/ActionSystemMaterial.h"

class AnimateMaterial : public Component
{
public:
    std::shared_ptr<MaterialAnimation> m_animation; ///< the running one

    void StartWith(const std::shared_ptr<MaterialAnimation>& p_animation, MaterialTarget p_target);
    void Update() override;
    /// Shows the animation's end and removes this component at once.
    void ForceEnd();

private:
    float _currentTime = 0; ///< seconds
    MaterialTarget _target;

    BOOST_DESCRIBE_CLASS(AnimateMaterial, (Component), (), (), ())
};
