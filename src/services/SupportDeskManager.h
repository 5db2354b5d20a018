#pragma once
// The desk where players find help. Its stand-in only notes the calls in the journal.
#include "engine/platform/ServiceCalls.h"

class SupportDeskManager
{
public:
    static void ShowFAQ() { ServiceCalls::Note("support desk: questions"); }
};
