/*
 * Polls the session once a second and carries the player from one league season to the next. Check
 * either handles a waiting result or looks whether the season's end has passed. The end leads to a
 * status request; after its reply the session holds a result to show, or the next season begins at
 * once. The wanted flags say what is still needed and the asked flags what is under way, so a
 * failed request is repeated by a later Check, but never while the first is still running.
 */
#include "social/league/LeagueResultSystem.h"

#include "core/event/NotificationSystem.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "events/LeagueEvents.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"
#include "social/League.h"
#include "social/league/LeagueResultDisplay.h"
#include "social/ranking/WorldRankingResultDisplay.h"

using Quorvel::RequestManager;

void LeagueResultSystem::Start()
{
    StartRoutine(Watch());
}

Routine LeagueResultSystem::Watch()
{
    while (!PathManager::IsInitialized())
        co_await NextFrame();
    for (;;)
    {
        Check();
        co_await Seconds(1);
    }
}

void LeagueResultSystem::Check()
{
    // While a scene loads, a window would vanish with the old scene, or be closed by a world map that opens with the new one.
    if (!Session::UserCurrent()->IsTutorialDone() || !Session::LeagueCurrent() || Session::LevelLoading() ||
        !HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive))
        return;
    if (Session::LeagueResult())
        TriggerLeagueResult();
    else
        CheckEnd();
    // Failed requests are repeated, once a second.
    if (_isStatusWanted && !_isStatusAsked)
        AskStatus();
    if (_isLeagueWanted && !_isLeagueAsked)
        AskLeague();
}

// One pass stores the end and a later one compares it: with an end of 1000, a clock at 1000 wants
// nothing yet, a clock at 1001 wants the status.
void LeagueResultSystem::CheckEnd()
{
    if (_leagueEnd < 0)
        _leagueEnd = Session::LeagueCurrent()->LeagueEnd();
    else if (_leagueEnd < Quorvel::Utils::TimestampDouble(true))
        _isStatusWanted = true;
    if (Session::WorldRankingResult())
        TriggerWorldRankingResult();
}

void LeagueResultSystem::AskStatus()
{
    _isStatusAsked = true;
    Session::RefreshLeague(WhileThere(*this,
                                      [this](const Value&, bool p_success)
                                      {
                                          _isStatusAsked = false;
                                          // BeginSeason clears this flag if a result was shown
                                          // while the request was under way. A result kept from
                                          // this reply would then open the window a second time.
                                          if (!_isStatusWanted)
                                              Session::SetLeagueResult(nullptr); // the player has already seen it, from another request
                                          else if (p_success)
                                              HandleStatus();
                                      }));
}

/// Begins the next season when there is no result: an unranked player gets none, but also needs the new league.
void LeagueResultSystem::HandleStatus()
{
    _isStatusWanted = false;
    // The result stays in the session, where the next Check finds it.
    if (Session::LeagueResult())
        return;
    BeginSeason();
    _isLeagueWanted = true;
}

void LeagueResultSystem::BeginSeason()
{
    // Makes CheckEnd read the end anew from the session's current league.
    _leagueEnd = -1;
    _isStatusWanted = false;
}

void LeagueResultSystem::AskLeague()
{
    _isLeagueAsked = true;
    RequestManager::BatchEvent("league_get", {},
                               WhileThere(*this,
                                          [this](const Value&, bool p_success)
                                          {
                                              _isLeagueAsked = false;
                                              // After a failure the league stays wanted, and Check
                                              // asks again.
                                              _isLeagueWanted = !p_success;
                                          }));
    RequestManager::BatchSend();
}

void LeagueResultSystem::TriggerLeagueResult()
{
    if (Session::UserCurrent()->TutoShop() || !PopupSystem::PopupInStack("hero_shop"))
    {
        // ShowResult reads the result from the session, so it must run before the session forgets
        // it.
        ShowResult();
        Session::SetLeagueResult(nullptr);
        BeginSeason();
    }
    _isLeagueWanted = true;
}

void LeagueResultSystem::ShowResult() const
{
    const std::shared_ptr<LeagueResult> result = Session::LeagueResult();
    const SceneObject* const popup = PopupSystem::CreateAndShowPopup(m_popup, BlurMode::Dark, false, false);
    if (auto* const display = popup ? popup->GetComponentInChildren<LeagueResultDisplay>(true) : nullptr)
        display->SetLeagueResult(result);
    NotificationSystem::Publish(LeagueResultEvent{result, Session::LeagueCurrent()->Data()});
}

void LeagueResultSystem::TriggerWorldRankingResult()
{
    // Returning loses nothing, as CheckEnd tries again while the ranking result waits in the
    // session. LeagueResultDisplay also asks for that result itself when it finishes.
    if (PopupSystem::PopupInStack("hero_shop") || PopupSystem::PopupInStack("league_result"))
        return;
    WorldRankingResultDisplay::ShowWaitingResult();
}
