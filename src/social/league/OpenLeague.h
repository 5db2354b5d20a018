#pragma once
// Opens the window of a league for a button: of the player's league, or of the one from SetLeague.
#include "engine/object/Component.h"

#include <memory>

class League;

class OpenLeague : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< template of the window

    void SetLeague(const std::shared_ptr<League>& p_league) { _league = p_league; }
    /// Does nothing during the tutorial. Opens the player's league only while no popup except the chat is open.
    void Open();

private:
    std::shared_ptr<League> _league;

    BOOST_DESCRIBE_CLASS(OpenLeague, (Component), (m_popup, Open), (), ())
};
