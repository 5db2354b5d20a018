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

/// A balance changed, or the most that it can be.
struct BankUpdateEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
};

struct CampaignCurrentUpdateEvent
{
};

/// The list of news or the number of unread ones changed.
struct NewsUpdatedEvent
{
};
