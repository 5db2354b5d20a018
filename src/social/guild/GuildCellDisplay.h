#pragma once
// The button in a guild's row, which opens the guild's page. Hidden for the player's own guild.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/Guild.h"
#include "social/GuildEvents.h"

class GuildCellDisplay : public Component
{
public:
    Ref<SceneObject> m_openButton;

    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild)
    {
        _guild = p_guild;
        if (m_openButton)
            m_openButton->SetActive(!p_guild->IsUserGuild());
    }
    void OpenDetails()
    {
        if (_guild)
            NotificationSystem::Publish(GuildDisplayEvent{_guild});
    }

private:
    std::shared_ptr<Guild> _guild;

    BOOST_DESCRIBE_CLASS(GuildCellDisplay, (Component), (m_openButton, OpenDetails), (), ())
};
