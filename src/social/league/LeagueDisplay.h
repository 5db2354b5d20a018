#pragma once
// The time that is left of the season. Of a league that was set, none is shown: it may be over.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

class Text;

class LeagueDisplay : public Component,
                      public Hears<LeagueDisplay, LeagueUpdateEvent>
{
public:
    Ref<Text> m_endLeague; ///< hidden together with its parent; may be absent

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const LeagueUpdateEvent&) { OnEnable(); } ///< the next season may run

    void SetLeague(const std::shared_ptr<League>& p_league);
    void UpdateDisplay();
    /// Explains the leagues. Bound to a button.
    void ShowInfo();

private:
    void ShowTime() const;

    std::shared_ptr<League> _league;
    bool _customLeague = false;

    BOOST_DESCRIBE_CLASS(LeagueDisplay, (Component), (m_endLeague, ShowInfo), (), ())
};
