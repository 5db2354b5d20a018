#pragma once
// How far the player has come. Recordings are made by other players: watching one changes nothing here.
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
