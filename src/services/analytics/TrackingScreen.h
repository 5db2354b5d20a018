#pragma once
// Reports a screen when its scene or popup starts. No scene, template or code uses it yet.
#include "engine/object/Component.h"
#include "engine/platform/WebAnalytics.h"

#include <string>

class TrackingScreen : public Component
{
public:
    std::string m_screenName;

    void Start() override { WebAnalytics::LogScreen(m_screenName); }

private:
    BOOST_DESCRIBE_CLASS(TrackingScreen, (Component), (m_screenName), (), ())
};
