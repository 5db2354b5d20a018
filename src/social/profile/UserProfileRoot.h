#pragma once
// Marks where a screen shows profiles in itself, in place of a popup. The last one enabled counts.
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
