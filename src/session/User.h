#pragma once
// The player: what the server and the local files know of the account. The current one is Session::UserCurrent().
#include "engine/object/Object.h"
#include "session/TutorialState.h"

#include <string>
#include <vector>

class User : public Object
{
public:
    std::vector<std::string> m_features; ///< keys of the bought item-shop features

    TutorialState TutoState() const { return _tutoState; }
    /// Tells everybody when it changed.
    void SetTutoState(TutorialState p_state);

private:
    TutorialState _tutoState = TutorialState::Undefined;
};
