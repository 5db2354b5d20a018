#pragma once
// The desk where players find help. Its stand-in only notes the calls in the journal.
#include "engine/platform/ServiceCalls.h"

class SupportDeskManager
{
public:
    static void ShowFAQ() { ServiceCalls::Note("support desk: questions"); }
    /// Whether the player likes the game. Who rates it is not asked again: "Application_rated" is set then.
    static void AskForReview() { ServiceCalls::Note("support desk: rate the game"); }
};
