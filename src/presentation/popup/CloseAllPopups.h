#pragma once
// Lets a button close all popups that aren't locked. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class CloseAllPopups : public Component
{
public:
    void Close();

private:
    BOOST_DESCRIBE_CLASS(CloseAllPopups, (Component), (Close), (), ())
};
