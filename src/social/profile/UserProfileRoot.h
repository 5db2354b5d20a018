#pragma once
// While it is enabled, profiles can open inside this object instead of as popups. Works for one root at a time.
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
