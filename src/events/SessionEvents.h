#pragma once
// Messages of the session. RebootEvent and TutorialStateUpdateEvent have headers of their own.
#include "economy/Money.h"

/// The server's user object has been read.
struct UserUpdateEvent
{
};

/// The player is signed in, and everything in the reply has been read.
struct UserLoginEvent
{
};

/// A balance or its maximum changed. If coins fly to the bar, it is published when they land.
struct BankUpdateEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_onItsWay = 0; ///< amount that is already in the bank but whose coins are still to fly; the bar adds it when they land
};

struct CampaignCurrentUpdateEvent
{
};

/// The list of news or the number of unread ones changed.
struct NewsUpdatedEvent
{
};
