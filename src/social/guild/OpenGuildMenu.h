#pragma once
// A button's way into the guild popup.
#include "engine/object/Component.h"

class OpenGuildMenu : public Component
{
public:
    int m_openMenuIndex = 0;          ///< the page for a player with a guild: a GuildMenu
    int m_openMenuIndexIfNoGuild = 1; ///< the page for one without

    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenGuildMenu, (Component), (m_openMenuIndex, m_openMenuIndexIfNoGuild, Open), (), ())
};
