/*
 * Switches between the pages of the guild popup and reacts to guild events. ShowMenu is the way to
 * a tab's page: it removes another guild's page, then builds the wanted page or shows the one
 * already open. Another guild's page is laid over the current one, which is only hidden and so
 * keeps its state. Buttons follow the player's guild and rights through ManageButtons.
 */
#include "social/guild/GuildMenuDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "core/widget/OptionalParts.h"
#include "engine/audio/SoundEngine.h"
#include "engine/object/World.h"
#include "engine/platform/WebAnalytics.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/guild/GuildDisplay.h"
#include "social/guild/GuildMemberListDisplay.h"
#include "social/guild/GuildMembershipDisplay.h"

#include <array>

namespace
{
// Indexed by GuildMenu, so the order must match: 0 logs "Clans", 3 logs "Edit Clan".
constexpr std::array kScreenNames = {"Clans", "My Clan", "Find a Clan", "Edit Clan"};

// Does nothing if the page has no such part.
template <class TPart>
void GiveGuild(const SceneObject& p_page, const std::shared_ptr<Guild>& p_guild)
{
    if (TPart* const part = p_page.GetComponentInChildren<TPart>(true))
        part->UpdateWithGuild(p_guild);
}
} // namespace

void GuildMenuDisplay::OnEnable()
{
    SoundEngine::SetIgnoreFocus(true); // the device's keyboard takes the focus
}

void GuildMenuDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    ManageButtons();
}

void GuildMenuDisplay::OnDisable()
{
    // Undoes OnEnable; otherwise the setting would outlast the popup.
    SoundEngine::SetIgnoreFocus(false);
}

void GuildMenuDisplay::ManageButtons()
{
    const User& user = *Session::UserCurrent();
    const bool canEdit = user.CanAccessGuildSettings();
    OptionalParts::Show(m_buttonMyGuild, user.Guild() != nullptr);
    // Hidden only for a member without edit rights: a player without guild may create one, and one
    // with the rights may edit.
    OptionalParts::Show(m_buttonCreateGuild, canEdit || !user.Guild());
    if (m_buttonCreateGuild)
        OptionalParts::Write(m_buttonCreateGuild->GetComponentInChildren<Text>(true),
                             Quorvel::LanguageManager::GetStringForKey(canEdit ? "faction.menu.manage" : "faction.menu.create"));
}

void GuildMenuDisplay::ShowMenu(int p_menuIndex)
{
    if (p_menuIndex >= 0 && p_menuIndex < static_cast<int>(kScreenNames.size()))
        WebAnalytics::LogScreen(kScreenNames.at(static_cast<std::size_t>(p_menuIndex)));
    Destroy(_guildDisplayObject.Get());
    // The open page was perhaps hidden by another guild's page, so it's enough to show it again.
    if (p_menuIndex != _currentMenuIndex)
        ReplacePage(p_menuIndex);
    else
        OptionalParts::Show(_currentMenu, true);
}

void GuildMenuDisplay::ReplacePage(int p_menuIndex)
{
    _currentMenuIndex = p_menuIndex;
    // Disables the tab of the chosen page and enables the others: index 2 disables the third.
    for (int i = 0; const Ref<ButtonSpriteHelper>& tab : m_buttons)
        tab->SetButtonEnabled(i++ != p_menuIndex);
    Destroy(_currentMenu.Get());
    // The index must name a template: at() throws for None, which is -1, once converted to
    // std::size_t.
    _currentMenu = Instantiate(*m_menus.at(static_cast<std::size_t>(p_menuIndex)), m_menuRoot.Get());
}

void GuildMenuDisplay::HandleEvent(const GuildCreationEvent&)
{
    // The player's guild has changed, so the buttons are set anew before the page is shown.
    ManageButtons();
    ShowMenu(static_cast<int>(GuildMenu::MyGuild));
}

void GuildMenuDisplay::HandleEvent(const GuildEditionEvent&)
{
    ShowMenu(static_cast<int>(GuildMenu::MyGuild));
}

void GuildMenuDisplay::HandleEvent(const GuildLeavingEvent&)
{
    ManageButtons();
    ShowMenu(static_cast<int>(GuildMenu::Ranking));
}

void GuildMenuDisplay::HandleEvent(const UserUpdateEvent&)
{
    ManageButtons();
    const User& user = *Session::UserCurrent();
    if (_currentMenuIndex == static_cast<int>(GuildMenu::CreateGuild) && user.Guild() && !user.CanAccessGuildSettings())
        ShowMenu(static_cast<int>(GuildMenu::MyGuild)); // the server would refuse all changes
}

void GuildMenuDisplay::HandleEvent(const GuildDisplayEvent& p_event)
{
    constexpr int kMyGuild = static_cast<int>(GuildMenu::MyGuild);
    // The player's own guild has a tab, so no second copy of its page is laid on top.
    if (p_event.m_guild->IsUserGuild())
        return ShowMenu(kMyGuild);
    OptionalParts::Show(_currentMenu, false);
    // Removes an earlier guild's page, so that one at most is kept in _guildDisplayObject.
    Destroy(_guildDisplayObject.Get());
    SceneObject& page = Instantiate(*m_menus.at(kMyGuild), m_menuRoot.Get());
    _guildDisplayObject = page;
    // The template is the one for the player's guild. Each UpdateWithGuild clears the part's
    // m_userGuild, so a Start that runs afterwards doesn't load the player's guild over this one.
    GiveGuild<GuildDisplay>(page, p_event.m_guild);
    GiveGuild<GuildMemberListDisplay>(page, p_event.m_guild);
    GiveGuild<GuildMembershipDisplay>(page, p_event.m_guild);
}

void GuildMenuDisplay::HandleEvent(const GuildDisplayCloseEvent&)
{
    OptionalParts::Show(_currentMenu, true);
}

void GuildMenuDisplay::HandleEvent(const ProfileDisplayEvent& p_event)
{
    // Hides the topmost page while a profile is displayed, and shows it again after. The page
    // beneath another guild's stays hidden.
    OptionalParts::Show(_guildDisplayObject ? _guildDisplayObject : _currentMenu, !p_event.m_profileDisplay);
}
