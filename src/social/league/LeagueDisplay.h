#pragma once
// The time until the season ends. Hidden for a league from SetLeague, because its season may be over.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

class Text;

class LeagueDisplay : public Component,
                      public Hears<LeagueDisplay, LeagueUpdateEvent>
{
public:
    Ref<Text> m_endLeague; ///< SetLeague hides its parent; may be absent

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const LeagueUpdateEvent&) { OnEnable(); } ///< the next season may have started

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
