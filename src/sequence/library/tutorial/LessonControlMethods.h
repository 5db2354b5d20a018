#pragma once
// Functions that set what the player may touch, until a later step changes it or the scene ends.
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
    /// The wheel closes only at this time, in seconds; -1: at any.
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
