#pragma once
// Runs the web analytics while it exists. There is a template for each of the service's projects.
#include "engine/object/Component.h"
#include "engine/platform/WebAnalytics.h"

#include <string>

class WebAnalyticsHost : public Component
{
public:
    std::string m_bundleVersion; ///< "1.0.7": set by the login

    void Awake() override { WebAnalytics::Start(this, m_bundleVersion); }

private:
    BOOST_DESCRIBE_CLASS(WebAnalyticsHost, (Component), (m_bundleVersion), (), ())
};
