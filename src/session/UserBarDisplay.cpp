/*
 * Works out the visibility of both halves anew at each event it hears, so nothing has to be
 * remembered between events. Being away from the camp and the world map, or having a league popup
 * on top, hides both halves. The conditions in OnlyBalancesCount hide the league's half alone.
 */
#include "session/UserBarDisplay.h"

#include "presentation/popup/Popup.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"

#include <algorithm>

namespace
{
bool IsOnTop(std::initializer_list<const char*> p_popups)
{
    return std::ranges::any_of(p_popups, [](const char* p_each) { return PopupSystem::PopupDisplayed(p_each); });
}

/// True in some shops and upgrade screens, in the squad editor and during the tutorial.
bool OnlyBalancesCount()
{
    return PopupSystem::PopupInStack("forge_camp") || PopupSystem::PopupInStack("forge_camp_evolution") ||
           IsOnTop({"hero_shop", "popup_shop", "upgrade_hq", "upgrade_camp"}) || EditSquadSystem::Displayed() ||
           !Session::UserCurrent()->IsTutorialDone();
}
} // namespace

void UserBarDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void UserBarDisplay::UpdateDisplay()
{
    // Editing a defence plan counts as away too, unless the world map is displayed.
    const bool isAway = Session::State() != UserState::EditingActive && !OpenWorldmap::WorldmapDisplayed();
    const bool isHidden = isAway || IsOnTop({"league", "league_result"});
    if (m_resources)
        m_resources->SetActive(!isHidden);
    if (m_league)
        m_league->SetActive(!isHidden && !OnlyBalancesCount());
}
