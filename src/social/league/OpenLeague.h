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
    /// Not during the tutorial, and not over another window than the chat.
    void Open();

private:
    std::shared_ptr<League> _league;

    BOOST_DESCRIBE_CLASS(OpenLeague, (Component), (m_popup, Open), (), ())
};
