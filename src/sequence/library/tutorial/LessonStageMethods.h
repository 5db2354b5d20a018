#pragma once
// What the lessons stage for the player: a raid that never was, a hero's price, the end of a battle. Watched recordings, which
// other players make, stage nothing that stays.
#include <boost/describe/class.hpp>
#include <memory>

class PVEStageData;
class Sequence;

class LessonStageMethods
{
public:
    static constexpr const char* kFakeAttacker = "Grimbold"; ///< also tells that his raid is in the log already

    /// An entry in the log of defences, which plays this stage against the player's own plan. Once.
    static void AddFakeReplay(const std::shared_ptr<PVEStageData>& p_stage);
    /// Gives the price of the first hero, with which the player recruits one in a lesson of the hero shop.
    static void AddFakePremiumForHeroBuy();
    /// After the seconds that the context holds as "delay".
    static void DisplayBattleResult(Sequence& p_sequence);

private:
    BOOST_DESCRIBE_CLASS(LessonStageMethods, (), (AddFakeReplay, AddFakePremiumForHeroBuy, DisplayBattleResult), (), ())
};
