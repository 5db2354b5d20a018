/*
 * Checks an order's text form, its trigger and what a battle changes in it, all without a squad or
 * a running game. Parse reads seven fields separated by underscores and JSON writes them back in
 * one normal form, so most text cases compare the output of Rewritten with a literal. The timing
 * cases set the timer's fields directly and then ask ShouldTrigger, Rearm or Reset.
 */
#include "plan/order/Order.h"

#include "army/Squad.h"
#include "core/util/VectorText.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace
{
std::string Rewritten(const std::string& p_text)
{
    Order order(nullptr);
    order.Parse(p_text);
    return order.JSON();
}

TEST(Order, IsWrittenAsItWasRead)
{
    const std::string text = "None_OnTime_35_(12.5, 0.0, -4.2)_True_(3.0, 0.0, 7.1)_5";
    EXPECT_EQ(Rewritten(text), text);
    // Names are read in any case and the optional seventh field becomes 0. Numbers come back with
    // one decimal, so 1.26 turns into 1.3.
    EXPECT_EQ(Rewritten("bury_ondetector_10_(1.26,0,2)_false_(0, 0, 0)"), "Bury_OnDetector_10_(1.3, 0.0, 2.0)_False_(0.0, 0.0, 0.0)_0");
    const std::string fresh = "None_OnTime_0_(0.0, 0.0, 0.0)_False_(0.0, 0.0, 0.0)_0";
    EXPECT_EQ(Rewritten("Bury_OnTime_10_(1, 0, 2)_True"), fresh) << "five fields are none";
    // A vector of two numbers isn't refused but read as zeros.
    EXPECT_EQ(Rewritten("None_OnTime_0_(1.0, 2.0)_False_(0, 0, 0)_7_8"), fresh) << "eight fields: the pause isn't read";
}

TEST(Order, RefusesWhatItCannotRead)
{
    // Each text has one flaw, such as an unknown name, a number that doesn't fit an int or an
    // infinite coordinate. The last one has the right count of seven fields, all empty.
    for (const char* text : {"Hide_OnTime_1_(1, 0, 2)_True_(0, 0, 0)_5", "None_Never_1_(1, 0, 2)_True_(0, 0, 0)_5",
                             "None_OnTime_1.5_(1, 0, 2)_True_(0, 0, 0)_5", "None_OnTime_99999999999_(1, 0, 2)_True_(0, 0, 0)_5",
                             "None_OnTime_1_(1, x, 2)_True_(0, 0, 0)_5", "None_OnTime_1_(1, inf, 2)_True_(0, 0, 0)_5",
                             "None_OnTime_1_(1, 0, 2)_yes_(0, 0, 0)_5", "None_OnTime_1_(1, 0, 2)_True_(0, 0, 0)_", "______"})
        EXPECT_THROW(Rewritten(text), std::invalid_argument) << text;
}

TEST(Order, ABattleLeavesThePlannedTime)
{
    Order order(nullptr);
    order.m_timer->m_triggerTime = 20;
    order.m_done = true;
    const std::string planned = order.JSON();
    order.Rearm(48);
    // The second call matters: if Rearm took the time it replaces for the planned one, 48 would
    // now be kept instead of 20.
    order.Rearm(60);
    EXPECT_EQ(order.m_timer->m_triggerTime, 60);
    EXPECT_TRUE(!order.m_done && order.m_doneWaypoint);
    EXPECT_EQ(order.JSON(), planned);
    order.Reset();
    EXPECT_EQ(order.m_timer->m_triggerTime, 20);
    EXPECT_FALSE(order.m_done || order.m_doneWaypoint);
}

TEST(Order, IsDueOnceAndByItsTrigger)
{
    Order order(nullptr);
    EXPECT_FALSE(order.ShouldTrigger()) << "the clock stands at 0 and is not past it";
    order.m_timer->m_triggerTime = -1;
    EXPECT_TRUE(order.ShouldTrigger());
    // The time is far ahead, yet an order that waits for a detector is due, so its timer doesn't
    // count.
    order.m_timer->m_triggerTime = 1000;
    order.m_triggerType = TriggerType::OnDetector;
    EXPECT_TRUE(order.ShouldTrigger());
    order.m_done = true;
    EXPECT_FALSE(order.ShouldTrigger());
}

TEST(VectorText, RoundsHalvesAwayFromZeroAndKnowsNoNegativeZero)
{
    // A quarter is exact in binary, so these are true halves, which rounding to even would turn
    // into 0.2. The last value rounds to zero and has to lose its minus sign.
    EXPECT_EQ(VectorText({0.25f, -0.25f, -0.04f}), "(0.3, -0.3, 0.0)");
    EXPECT_EQ(VectorText({12.5f, 0, 1234.56f}), "(12.5, 0.0, 1234.6)");
}
} // namespace
