/*
 * Hands a new tutorial state to the current user, or a finished tutorial's key to Tutorial, after
 * checking the session's state on each call.
 */
#include "sequence/library/tutorial/LessonProgressMethods.h"

#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

void LessonProgressMethods::SetTutorialState(TutorialState p_newState)
{
    if (Session::State() != UserState::WatchingReplay)
        Session::UserCurrent()->SetTutoState(p_newState);
}

void LessonProgressMethods::CompleteTutorial(const std::string& p_key)
{
    if (Session::State() != UserState::WatchingReplay)
        Tutorial::CompleteTutorial(p_key);
}
