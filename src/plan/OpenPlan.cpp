/*
 * Decides whether the plans of the current map may be edited, and opens them. Start hides the
 * button once, when the component starts, while Open asks CanEdit again at the press and does
 * nothing if it refuses.
 */
#include "plan/OpenPlan.h"

#include "plan/replay/Replay.h"
#include "session/Session.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/StagesContainer.h"

#include <algorithm>

void OpenPlan::Start()
{
    const auto& replay = Session::ReplayCurrent();
    const bool isForeign = Session::State() == UserState::WatchingReplay && replay && replay->m_shared;
    if (Session::State() == UserState::PlayingActive || isForeign || !CanEdit(Session::MapCurrent()))
        Owner().SetActive(false);
}

void OpenPlan::Open()
{
    const auto map = Session::MapCurrent();
    if (!CanEdit(map))
        return;
    // Selected before LoadUserOutpost, so that the load already finds the attacked plan's index.
    if (const auto& replay = Session::ReplayCurrent())
        Session::UserCurrent()->SetIndexPlanSelected(replay->m_index);
    Session::LoadUserOutpost(map);
}

bool OpenPlan::OwnOutpost(const std::shared_ptr<Map>& p_map)
{
    // Maps are compared by pointer, so another object for the same map wouldn't match.
    return p_map && std::ranges::any_of(
                        StagesContainer::Outposts(), [&](const std::shared_ptr<Outpost>& p_outpost)
                        { return p_outpost->Owner() == OutpostOwner::Me && p_outpost->Data() && p_outpost->Data()->m_map == p_map; });
}

bool OpenPlan::CanEdit(const std::shared_ptr<Map>& p_map)
{
    return p_map && (std::ranges::count(Session::UserCurrent()->OptionsUnlocked(), "editplans") > 0 || OwnOutpost(p_map));
}
