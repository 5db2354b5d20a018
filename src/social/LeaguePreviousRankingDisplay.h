#pragma once
// The popup with the table of the last season. There is none yet; others ask which of its tables shows.
#include "engine/object/Component.h"

class LeaguePreviousRankingDisplay : public Component
{
public:
    enum class DisplayState
    {
        None = 0,
        League = 1,
        WorldRanking = 2
    };
    DisplayState m_displayed = DisplayState::None;

private:
    BOOST_DESCRIBE_CLASS(LeaguePreviousRankingDisplay, (Component), (), (), ())
};
