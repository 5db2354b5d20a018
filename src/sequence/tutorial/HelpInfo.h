#pragma once
// Stands on every help message and tells when it is gone.
#include "engine/object/Component.h"

class HelpInfo : public Component
{
public:
    void OnDestroy() override;

private:
    BOOST_DESCRIBE_CLASS(HelpInfo, (Component), (), (), ())
};
