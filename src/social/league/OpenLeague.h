#pragma once
// Opens the popup of a league: the player's, or the one from SetLeague.
#include "engine/object/Component.h"

#include <memory>

class League;

class OpenLeague : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< template

    void SetLeague(const std::shared_ptr<League>& p_league) { _league = p_league; }
    /// Does nothing during the tutorial. Opens the player's own league only when no popup is open, or when the chat is on top.
    void Open();

private:
    std::shared_ptr<League> _league;

    BOOST_DESCRIBE_CLASS(OpenLeague, (Component), (m_popup, Open), (), ())
};
