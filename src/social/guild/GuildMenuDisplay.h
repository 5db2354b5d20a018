#pragma once
// The guild popup: four pages with tabs. The page of another guild hides the open one.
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
    Ref<SceneObject> m_buttonCreateGuild;              ///< opens the form for creating a guild, or for editing the player's own
    std::vector<std::shared_ptr<SceneObject>> m_menus; ///< templates of the pages, in the order of GuildMenu
    Ref<SceneObject> m_menuRoot;                       ///< parent of the pages

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void HandleEvent(const GuildCreationEvent&);
    void HandleEvent(const GuildEditionEvent&);
    void HandleEvent(const GuildLeavingEvent&);
    void HandleEvent(const GuildDisplayEvent& p_event);
    void HandleEvent(const GuildDisplayCloseEvent&);
    void HandleEvent(const ProfileDisplayEvent& p_event);
    void HandleEvent(const UserUpdateEvent&); ///< the player's rank may have changed

    /// Shows the page of this GuildMenu, and closes that of another guild. A page that is still open isn't built again.
    void ShowMenu(int p_menuIndex);
    void ManageButtons();

private:
    void ReplacePage(int p_menuIndex);

    Ref<SceneObject> _currentMenu;
    Ref<SceneObject> _guildDisplayObject; ///< page of another guild; hides _currentMenu
    int _currentMenuIndex = static_cast<int>(GuildMenu::None);

    BOOST_DESCRIBE_CLASS(GuildMenuDisplay, (Component), (m_buttons, m_buttonMyGuild, m_buttonCreateGuild, m_menus, m_menuRoot, ShowMenu),
                         (), ())
};
