/*
 * Shows or hides groups of scene objects from two facts: whether guilds are unlocked, and whether
 * the player may edit guild settings.
 */
#include "social/guild/GuildCreationMenuDisplay.h"

#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/guild/GuildUnlock.h"

namespace
{
void ShowAll(const std::vector<Ref<SceneObject>>& p_objects, bool p_isShown)
{
    for (const Ref<SceneObject>& object : p_objects)
        OptionalParts::Show(object, p_isShown);
}
} // namespace

void GuildCreationMenuDisplay::ManageDisplay()
{
    const bool canEdit = Session::UserCurrent()->CanAccessGuildSettings();
    const bool isUnlocked = GuildUnlock::IsUnlocked();
    // Both conditions include isUnlocked, so a locked player sees neither form. Without edit
    // rights, an unlocked player gets m_hideOptions alone.
    ShowAll(m_hideOptions, isUnlocked && !canEdit);
    ShowAll(m_showOptions, isUnlocked && canEdit);
    if (isUnlocked)
        return;
    OptionalParts::Write(m_teamsLockedText, GuildUnlock::TextWithLeague("unlock.team.create"));
    ShowAll(m_lockedTeamsHideOptions, false);
    ShowAll(m_lockedTeamsShowOptions, true);
}
