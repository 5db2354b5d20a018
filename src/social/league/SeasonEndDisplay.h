#pragma once
// Base of the windows at the end of a season, for the league and the world ranking. After counting their numbers, they go on by themselves.
// When they close, the player gets the new trophies. Belongs on the popup's root, where PopupSystem calls OnPopupClose.
#include "engine/object/Component.h"

#include <cmath>

class NumberAnimation;

class SeasonEndDisplay : public Component
{
public:
    static constexpr float ANIM_NUMBER_DURATION = 1.5f;
    static constexpr float ANIM_NUMBER_DELAY = 0.2f; ///< seconds between the end of the count and the automatic step

    /// Bound to the button: takes the next step at once, or closes the window. Ignored just after an automatic step, because the press was
    /// meant for the previous page.
    void Validate();
    /// Called by PopupSystem.
    void OnPopupClose();

protected:
    void Close();
    virtual void GoOn() = 0;
    /// Called once, after the window has closed.
    virtual void Finish() = 0;
    /// Counts this number, then goes on, unless the player presses the button first.
    void ValidateAfter(NumberAnimation& p_count);
    /// Sets the player's trophies, and tells the displays.
    static void TakeTrophies(int p_trophies);

    bool _isFinished = false;

private:
    Routine WaitAndValidate(int p_steps);

    int _steps = 0;               ///< how often the player has pressed the button, without ignored presses
    double _wentOnAt = -INFINITY; ///< time of the last automatic step

    BOOST_DESCRIBE_CLASS(SeasonEndDisplay, (Component), (Validate, OnPopupClose), (), ())
};
