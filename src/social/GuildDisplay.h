#pragma once
// The badge of a guild. It only shows the name so far.
#include "engine/object/Component.h"
#include "engine/ui/text/Text.h"
#include "social/Guild.h"

class GuildDisplay : public Component
{
public:
    Ref<Text> m_name;

    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild)
    {
        if (m_name && p_guild)
            m_name->m_text = p_guild->Name();
    }

private:
    BOOST_DESCRIBE_CLASS(GuildDisplay, (Component), (m_name), (), ())
};
