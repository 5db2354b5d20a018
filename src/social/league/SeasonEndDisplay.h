#pragma once
// What the windows at a season's end share, the league's and the world ranking's: their numbers count first, then they go on by
// themselves, and leave the player with his new trophies, whatever closes them. Sits on the window's root, which hears of that.
#include "engine/object/Component.h"

class NumberAnimation;

class SeasonEndDisplay : public Component
{
public:
    static constexpr float ANIM_NUMBER_DURATION = 1.5f;
    static constexpr float ANIM_NUMBER_DELAY = 0.2f; ///< seconds from the end of the count until it goes on

    /// To the next page, or to the end.
    virtual void Validate() = 0;
    /// Told by the stack of windows.
    void OnPopupClose();

protected:
    void Close();
    /// What follows, once the window has gone.
    virtual void Finish() = 0;
    /// Validates once more when this number has counted.
    void ValidateAfter(NumberAnimation& p_count);
    /// The player's trophies from now on.
    static void TakeTrophies(int p_trophies);

    bool _isFinished = false;

private:
    Routine WaitAndValidate();

    BOOST_DESCRIBE_CLASS(SeasonEndDisplay, (Component), (OnPopupClose), (), ())
};
