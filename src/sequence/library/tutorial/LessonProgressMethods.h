#pragma once
// Functions that save the player's progress. They do nothing during a replay: its sequences may be another player's.
#include "events/TutorialState.h"

#include <boost/describe/class.hpp>
#include <string>

class LessonProgressMethods
{
public:
    static void SetTutorialState(TutorialState p_newState);
    static void CompleteTutorial(const std::string& p_key);

private:
    BOOST_DESCRIBE_CLASS(LessonProgressMethods, (), (SetTutorialState, CompleteTutorial), (), ())
};
