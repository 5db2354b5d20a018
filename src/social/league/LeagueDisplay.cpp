/*
 * Writes the time left in the player's league into a text on each frame. A league passed to
 * SetLeague takes over for good: OnEnable then no longer reads the session, the countdown stops
 * and the text's parent is hidden.
 */
#include "social/league/LeagueDisplay.h"

#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "session/SessionState.h"

void LeagueDisplay::OnEnable()
{
    if (!_customLeague)
        _league = Session::LeagueCurrent();
    UpdateDisplay();
}

void LeagueDisplay::Start()
{
    NotificationSystem::Subscribe(this);
}

void LeagueDisplay::Update()
{
    ShowTime();
}

void LeagueDisplay::SetLeague(const std::shared_ptr<League>& p_league)
{
    _customLeague = true;
    _league = p_league;
    UpdateDisplay();
}

void LeagueDisplay::UpdateDisplay()
{
    if (m_endLeague && m_endLeague->Owner().Parent())
        m_endLeague->Owner().Parent()->SetActive(!_customLeague);
    ShowTime();
}

void LeagueDisplay::ShowTime() const
{
    if (!_league || _customLeague || !m_endLeague)
        return;
    // TimeLeft can be negative once the season has ended; the clamp holds the text at zero until
    // an update event makes OnEnable fetch the league again.
    const std::string time = TimerDisplay::StringForTime(std::max(0.0, _league->TimeLeft()), true, false);
    m_endLeague->m_text = Quorvel::LanguageManager::GetStringForKey("league.timeLeft", {{"[TIME]", time}});
}

void LeagueDisplay::ShowInfo()
{
    PopupInfoDisplay::DisplayInfo("league.info.title", "league.info.content");
}
