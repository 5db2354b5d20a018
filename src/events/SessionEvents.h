#pragma once
// Messages of the session. RebootEvent and TutorialStateUpdateEvent are in other headers.
#include "economy/Money.h"

/// The data of the player, or of the player's guild, may have changed.
struct UserUpdateEvent
{
};

/// The player is signed in. The reply to the sign-in has been read, but not yet those to the requests sent with it.
struct UserLoginEvent
{
};

/// A balance or its maximum may have changed. Coins that fly to the bar can delay it until they land.
struct BankUpdateEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
};

struct CampaignCurrentUpdateEvent
{
};

/// The list of news or the number of unread ones may have changed.
struct NewsUpdatedEvent
{
};
