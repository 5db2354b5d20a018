/*
 * Fits the menu to one replay and carries out its buttons. SetReplay stores the replay and
 * refreshes the buttons; the other methods use that replay without a check, so it has to come
 * first. Editing and sharing close the popup themselves, while watching is left to the replay.
 */
#include "plan/replay/MenuReplay.h"

#include "engine/object/Json.h"
#include "engine/object/SceneObject.h"
#include "plan/OpenPlan.h"
#include "plan/replay/Replay.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"
#include "social/chat/ChatSystem.h"
#include "world/Map.h"
#include "world/map/OpenWorldmap.h"

void MenuReplay::SetReplay(const std::shared_ptr<Replay>& p_replay, DefenseLogOrigin p_origin)
{
    _replay = p_replay;
    _origin = p_origin;
    UpdateDisplay();
}

void MenuReplay::UpdateDisplay()
{
    // Starts at one for the button that is always shown. With sharing allowed and editing not, the
    // count ends at 2 and only m_background2 is active.
    int buttons = 1;
    const auto show = [&](const Ref<SceneObject>& p_button, bool p_isShown)
    {
        buttons += p_isShown ? 1 : 0;
        if (p_button)
            p_button->SetActive(p_isShown);
    };
    show(m_editPlan, CanEditPlan());
    show(m_shareReplay, Session::IsGuildChatAvailable());
    // The size is counted up before the reference is tested, so a missing background doesn't shift
    // the others.
    for (int size = 1; const Ref<SceneObject>& background : {m_background1, m_background2, m_background3})
        if (const bool isShown = size++ == buttons; background)
            background->SetActive(isShown);
}

/// Whether the player may edit the plan, and doesn't see its map already.
bool MenuReplay::CanEditPlan() const
{
    const bool isElsewhere = Session::MapCurrent() != _replay->m_map || OpenWorldmap::WorldmapDisplayed();
    return isElsewhere && OpenPlan::CanEdit(_replay->m_map);
}

void MenuReplay::EditPlan()
{
    const auto& map = _replay->m_map;
    if (!map)
        return;
    Session::UserCurrent()->SetIndexPlan(map, _replay->m_index);
    const bool isBesideIt = Session::State() == UserState::EditingPassive && Session::MapCurrent() == map;
    // If this map is already being edited, only a different plan is loaded; in all other cases the
    // map itself is.
    if (const auto plan = User::GetPlan(map->m_nameKey, _replay->m_index); isBesideIt && plan != Session::PlanEdited())
        Session::LoadUserOutpost(plan);
    else
        Session::LoadUserOutpost(map);
    PopupSystem::ClosePopup(true);
}

void MenuReplay::ShareReplay()
{
    // The tutorial's entry is built without a server summary, so JSONShared would have nothing to
    // send.
    if (!Session::IsGuildChatAvailable() || _replay->m_fakeReplay)
        return;
    PopupSystem::ClosePopup(true);
    ChatSystem::DisplayChat(ChatType::GuildChatType); // first: a message goes to the room that is open
    ChatSystem::SendMessage("replay.chat.message", WriteJson(Value::Of({{"type", "shareReplay"}, {"data", _replay->JSONShared()}})));
}

void MenuReplay::WatchReplay()
{
    _replay->Watch(_origin);
}
