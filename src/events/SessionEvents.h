#pragma once
// What the session announces, beside RebootEvent and TutorialStateUpdateEvent.
#include "economy/Money.h"

/// The server's user object was read.
struct UserUpdateEvent
{
};

/// The player is signed in, with all that the reply told of him.
struct UserLoginEvent
{
};

/// A balance changed, or the most that it can be. What flies to its bar as coins is told when they land.
struct BankUpdateEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_onItsWay = 0; ///< the bank has it already, but its coins are only about to fly: the bar counts it when they land
};

struct CampaignCurrentUpdateEvent
{
};

/// The list of news or the number of unread ones changed.
struct NewsUpdatedEvent
{
};
