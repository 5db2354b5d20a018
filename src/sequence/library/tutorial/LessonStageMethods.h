#pragma once
// What the lessons stage for the player: a fake raid, a hero's price, the end of a battle. The first two do nothing during a
// replay: its sequences may be another player's.
#include <boost/describe/class.hpp>
#include <memory>

class PVEStageData;
class Sequence;

class LessonStageMethods
{
public:
    static constexpr const char* kFakeAttacker = "Grimbold"; ///< AddFakeReplay recognises its entry in the log by this name

    /// Adds an entry to the log of defences, only once. It plays this stage against the player's own plan.
    static void AddFakeReplay(const std::shared_ptr<PVEStageData>& p_stage);
    /// Gives the player the price of the first available hero, for a lesson of the hero shop.
    static void AddFakePremiumForHeroBuy();
    /// Shows the result after the seconds that the context holds as "delay".
    static void DisplayBattleResult(Sequence& p_sequence);

private:
    BOOST_DESCRIBE_CLASS(LessonStageMethods, (), (AddFakeReplay, AddFakePremiumForHeroBuy, DisplayBattleResult), (), ())
};
