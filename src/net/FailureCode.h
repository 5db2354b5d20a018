#pragma once
// Why the server did not do a request: the number "code" of its answer. Client and server have them from here.
//
// AutoLogout hears every failure and does what the whole game must do then; ErrorDisplay shows the others to the player. The
// failures of whole sends have the numbers of HTTP.
#include <string>

namespace FailureCode
{
enum Code
{
    NetworkSignIn = 302,  ///< another page came: the player's network wants him to sign in
    BadRequest = 400,     ///< also for a game that believes what is no longer so: it loads everything anew
    NotSignedIn = 401,    ///< the token is unknown
    NotEnoughMoney = 402, ///< the client asks for the balance
    Forbidden = 403,      ///< also a wrong password or signature
    NotFound = 404,
    TimeOut = 408,
    NotPossible = 409, ///< what the player has doesn't allow it
    TooLong = 413,
    Outdated = 417,        ///< what the player sees has changed: his game looks again, and tells whoever wanted to fight
    TooOften = 429,        ///< of messages to the chat
    OpenedElsewhere = 450, ///< on another device
    VersionTooOld = 451,   ///< the answer names the "url" of the new one
    ServerFailed = 500,    ///< also when it can't be reached
    NotSupported = 501,
    Maintenance = 503,

    NoSuchAccount = 602,
    TryAgain = 603,
    TryAgainLater = 604,
    LinkedAlready = 611,   ///< this account, to such a device
    LinkedToAnother = 613, ///< the player of the game service, to another account
    OtherPlatform = 616,   ///< the link code is for another kind of device
    BadLinkCode = 617,
    TooManyLinkCodes = 618, ///< that were wrong

    GuildAskedBefore = 620,
    GuildsAskedTooMany = 621,
    GuildConditionNotMet = 622,
    GuildNameTaken = 623,
    GuildFull = 624,
    GuildLeftLately = 625,
    GuildDismissed = 626, ///< the player, from his guild

    NameIsFinal = 650,
    ReceiptRefused = 660, ///< it is worth nothing: the client throws it away. After any other failure it sends it again
    AccountClosed = 699   ///< support can help
};

/// Of the text that tells the player.
inline std::string TextKey(const std::string& p_code)
{
    return "requesterror." + p_code;
}
inline std::string TextKey(int p_code)
{
    return TextKey(std::to_string(p_code));
}
} // namespace FailureCode
