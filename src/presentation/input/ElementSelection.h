#pragma once
// Shows that an object of the scene is selected, with m_selection and the bool "IsSelected" of m_animator.
#include "engine/object/Component.h"

class Animator;

class ElementSelection : public Component
{
public:
    Ref<SceneObject> m_selection; ///< shown while selected; may be absent
    Ref<Animator> m_animator;     ///< may be absent

    void Select();
    void Unselect();

private:
    void Animate(bool p_selected) const;

    BOOST_DESCRIBE_CLASS(ElementSelection, (Component), (m_selection, m_animator, Select, Unselect), (), ())
};
