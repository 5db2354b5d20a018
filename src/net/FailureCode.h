#pragma once
// Why the server refused a request: the number "code" of its reply. Client and server share this list.
//
// AutoLogout reacts to some codes, whatever the request was. The others are left to the request's sender, who can use
// AutoLogout::TellFailure. When the server refuses a whole batch, the code is the reply's HTTP status.
#include <string>

namespace FailureCode
{
enum Code
{
    NetworkSignIn = 302,  ///< redirected: the player has to sign in to the network first
    BadRequest = 400,     ///< a signed-in player's session starts over
    NotSignedIn = 401,    ///< the token is missing or unknown
    NotEnoughMoney = 402, ///< the client then requests the balance
    Forbidden = 403,      ///< also a wrong password or request checksum
    NotFound = 404,
    TimeOut = 408,
    NotPossible = 409, ///< the player's account doesn't allow it now
    TooLong = 413,
    Outdated = 417,        ///< what the player sees is outdated
    TooOften = 429,        ///< too many chat messages
    OpenedElsewhere = 450, ///< the account is in use on another device
    VersionTooOld = 451,   ///< the reply names the "url" of the new version
    ServerFailed = 500,    ///< also when the server can't be reached
    NotSupported = 501,
    Maintenance = 503,

    NoSuchAccount = 602,
    TryAgain = 603,
    TryAgainLater = 604,
    LinkedAlready = 611,   ///< this device has the account already
    LinkedToAnother = 613, ///< this player of the game service has another account
    OtherPlatform = 616,   ///< the link code is for another kind of device
    BadLinkCode = 617,
    TooManyLinkCodes = 618, ///< too many wrong codes

    GuildAskedBefore = 620,
    GuildsAskedTooMany = 621,
    GuildConditionNotMet = 622,
    GuildNameTaken = 623,
    GuildFull = 624,
    GuildLeftLately = 625,
    GuildDismissed = 626, ///< the guild has dismissed the player

    NameIsFinal = 650,
    ReceiptRefused = 660, ///< final: the client drops the receipt; after any other failure it sends the receipt again
    AccountClosed = 699   ///< support can help
};

/// Whether a guild, or a rule about guilds, has refused the request. AutoLogout shows the reason.
inline bool IsGuildRefusal(int p_code)
{
    return p_code >= GuildAskedBefore && p_code <= GuildLeftLately;
}

/// Key of the text that explains the failure to the player.
inline std::string TextKey(const std::string& p_code)
{
    return "requesterror." + p_code;
}
inline std::string TextKey(int p_code)
{
    return TextKey(std::to_string(p_code));
}
} // namespace FailureCode
