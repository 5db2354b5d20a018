#pragma once
// Opens the guild popup for a button.
#include "engine/object/Component.h"

class OpenGuildMenu : public Component
{
public:
    int m_openMenuIndex = 0;          ///< page for a player with a guild: a GuildMenu
    int m_openMenuIndexIfNoGuild = 1; ///< page for a player without a guild

    void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenGuildMenu, (Component), (m_openMenuIndex, m_openMenuIndexIfNoGuild, Open), (), ())
};
