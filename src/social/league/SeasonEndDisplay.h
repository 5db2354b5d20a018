#pragma once
// What the windows at a season's end share, the league's and the world ranking's: their numbers count first, then they go on by
// themselves, and leave the player with his new trophies, whatever closes them. Sits on the window's root, which hears of that.
#include "engine/object/Component.h"

#include <cmath>

class NumberAnimation;

class SeasonEndDisplay : public Component
{
public:
    static constexpr float ANIM_NUMBER_DURATION = 1.5f;
    static constexpr float ANIM_NUMBER_DELAY = 0.2f; ///< seconds from the end of the count until it goes on

    /// To the next page, or to the end. The player's press, bound to the button, takes the place of the automatic one. Just after that
    /// it means the page before, and does nothing.
    void Validate();
    /// Told by the stack of windows.
    void OnPopupClose();

protected:
    void Close();
    virtual void GoOn() = 0;
    /// What follows, once the window has gone.
    virtual void Finish() = 0;
    /// Validates once more when this number has counted.
    void ValidateAfter(NumberAnimation& p_count);
    /// The player's trophies from now on.
    static void TakeTrophies(int p_trophies);

    bool _isFinished = false;

private:
    Routine WaitAndValidate(int p_steps);

    int _steps = 0;               ///< that the player has taken
    double _wentOnAt = -INFINITY; ///< when the automatic one was taken

    BOOST_DESCRIBE_CLASS(SeasonEndDisplay, (Component), (Validate, OnPopupClose), (), ())
};
