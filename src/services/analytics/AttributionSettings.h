#pragma once
// Starts the attribution service. There is a template for each of the game's servers.
#include "engine/object/Component.h"
#include "engine/platform/Attribution.h"

#include <string>

class AttributionSettings : public Component
{
public:
    std::string m_environment; ///< "production" or "sandbox"

    void Awake() override { Attribution::Current().Start(m_environment); }

private:
    BOOST_DESCRIBE_CLASS(AttributionSettings, (Component), (m_environment), (), ())
};
