#pragma once
// Custom steps of the lessons.
#include <boost/describe/class.hpp>

class Sequence;

class ActionSystemTutorial
{
public:
    /// After the seconds that the context holds as "delay".
    static void DisplayBattleResult(Sequence& p_sequence);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemTutorial, (), (DisplayBattleResult), (), ())
};
