/*
 * Creates the guild popup and opens it at the page that suits a player with or without a guild.
 */
#include "social/guild/OpenGuildMenu.h"

#include "engine/content/Assets.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/guild/GuildMenuDisplay.h"
#include "world/WorldmapPullSystem.h"

void OpenGuildMenu::Open()
{
    const SceneObject* const popup = PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupGuild"), BlurMode::Normal, false, false);
    if (popup)
        popup->GetComponentInChildren<GuildMenuDisplay>(true)->ShowMenu(Session::UserCurrent()->Guild() ? m_openMenuIndex
                                                                                                        : m_openMenuIndexIfNoGuild);
    // Asked for even when no popup was created.
    WorldmapPullSystem::Ask();
}
