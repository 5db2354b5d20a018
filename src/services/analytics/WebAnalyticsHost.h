#pragma once
// Runs the web analytics while it exists. There is one template for the public game server, and one for all others.
#include "engine/object/Component.h"
#include "engine/platform/WebAnalytics.h"

#include <string>

class WebAnalyticsHost : public Component
{
public:
    std::string m_bundleVersion; ///< "1.0.7": set by LoginMenu

    void Awake() override { WebAnalytics::Start(this, m_bundleVersion); }

private:
    BOOST_DESCRIBE_CLASS(WebAnalyticsHost, (Component), (m_bundleVersion), (), ())
};
