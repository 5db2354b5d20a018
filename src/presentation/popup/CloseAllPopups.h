#pragma once
// Closes all popups that aren't locked, from a button of a template.
#include "engine/object/Component.h"

class CloseAllPopups : public Component
{
public:
    void Close();

private:
    BOOST_DESCRIBE_CLASS(CloseAllPopups, (Component), (Close), (), ())
};
