#pragma once
// Functions that set what the player may do in a lesson. Squad control, the time wheel and the clock are reset in the next scene.
#include <boost/describe/class.hpp>

class LessonControlMethods
{
public:
    // --- Squads ---
    static void EnableSquadControl(bool p_enable);
    /// While squad control is disabled, only this squad can be selected; -1: none.
    static void EnableSpecificSquadControl(int p_squadIndex);

    // --- Orders of a plan ---
    static void EnableOrderControl(bool p_enable);
    /// Lets the player edit only this squad's order; with p_enable false, all but this one.
    static void EnableSpecificOrderControl(bool p_enable, int p_squadIndex);
    static void EnableOrderOption(bool p_enable); ///< the time wheel
    /// The time wheel closes only while it shows this time, in seconds; -1: always.
    static void SetSpecificTimeOrderOption(int p_time);

    /// Stops the battle's clock when p_time seconds are left; -1: never.
    static void SetMinTime(float p_time);
    /// Sets whether the player may return to the camp in the lesson Step07_BackToCamp.
    static void EnableOpenCamp(bool p_enable);

private:
    BOOST_DESCRIBE_CLASS(LessonControlMethods, (),
                         (EnableSquadControl, EnableSpecificSquadControl, EnableOrderControl, EnableSpecificOrderControl, EnableOrderOption,
                          SetSpecificTimeOrderOption, SetMinTime, EnableOpenCamp),
                         (), ())
};
