#pragma once
// The guild popup: four pages behind their tabs, and another player's guild over them.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "social/GuildEvents.h"
#include "social/profile/ProfileEvents.h"

#include <vector>

class ButtonSpriteHelper;

enum class GuildMenu
{
    None = -1,
    Ranking = 0,
    MyGuild = 1,
    SearchGuild = 2,
    CreateGuild = 3
};

class GuildMenuDisplay : public Component,
                         public Hears<GuildMenuDisplay, GuildCreationEvent, GuildEditionEvent, GuildLeavingEvent, GuildDisplayEvent,
                                      GuildDisplayCloseEvent, ProfileDisplayEvent, UserUpdateEvent>
{
public:
    std::vector<Ref<ButtonSpriteHelper>> m_buttons;    ///< the tabs, in the order of GuildMenu
    Ref<SceneObject> m_buttonMyGuild;                  ///< hidden for a player without guild
    Ref<SceneObject> m_buttonCreateGuild;              ///< founds one, or changes the settings of the player's own
    std::vector<std::shared_ptr<SceneObject>> m_menus; ///< templates of the pages, in the order of GuildMenu
    Ref<SceneObject> m_menuRoot;                       ///< where a page appears

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void HandleEvent(const GuildCreationEvent&);
    void HandleEvent(const GuildEditionEvent&);
    void HandleEvent(const GuildLeavingEvent&);
    void HandleEvent(const GuildDisplayEvent& p_event);
    void HandleEvent(const GuildDisplayCloseEvent&);
    void HandleEvent(const ProfileDisplayEvent& p_event);
    void HandleEvent(const UserUpdateEvent&) { ManageButtons(); } ///< his rank may be another

    /// A GuildMenu, as the tabs give it. The page that is shown already stays as it is.
    void ShowMenu(int p_menuIndex);
    void ManageButtons();

private:
    void ReplacePage(int p_menuIndex);

    Ref<SceneObject> _currentMenu;
    Ref<SceneObject> _guildDisplayObject; ///< another player's guild; the page below it is hidden
    int _currentMenuIndex = static_cast<int>(GuildMenu::None);

    BOOST_DESCRIBE_CLASS(GuildMenuDisplay, (Component), (m_buttons, m_buttonMyGuild, m_buttonCreateGuild, m_menus, m_menuRoot, ShowMenu),
                         (), ())
};
