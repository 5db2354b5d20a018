#pragma once
// Starts the attribution service. The folders of its templates stand for the servers of the game.
#include "engine/object/Component.h"
#include "engine/platform/Attribution.h"

#include <string>

class AttributionSettings : public Component
{
public:
    std::string m_environment; ///< "production" counts, any other is a trial

    void Awake() override { Attribution::Current().Start(m_environment); }

private:
    BOOST_DESCRIBE_CLASS(AttributionSettings, (Component), (m_environment), (), ())
};
