#pragma once
// The button that shares the film of the last battle. It shows while there is one and filming is switched on.
#include "engine/object/Component.h"

class ReplayShare : public Component
{
public:
    Ref<SceneObject> m_buttonShare;

    void Update() override;

    /// Bound to the button.
    void Share();

private:
    BOOST_DESCRIBE_CLASS(ReplayShare, (Component), (m_buttonShare, Share), (), ())
};
