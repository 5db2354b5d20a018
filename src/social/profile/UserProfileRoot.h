#pragma once
// Profiles open inside this object instead of as a popup. If several are enabled, the last one counts.
#include "engine/object/Component.h"

class UserProfileRoot : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;

    /// Bound to a button of the screen.
    void CloseUserProfile();

private:
    BOOST_DESCRIBE_CLASS(UserProfileRoot, (Component), (CloseUserProfile), (), ())
};
