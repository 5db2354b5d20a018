#pragma once
// Keeps the web-analytics service running; its templates stand for the service's projects.
#include "engine/object/Component.h"

#include <string>

class WebAnalyticsHost : public Component
{
public:
    std::string m_bundleVersion; ///< "1.0.7": set by the login

private:
    BOOST_DESCRIBE_CLASS(WebAnalyticsHost, (Component), (m_bundleVersion), (), ())
};
