#pragma once
// What is told of films of battles.

/// The player wants to share the last one.
struct ReplayKitShareRecordEvent
{
};

/// One has been finished.
struct ReplayKitRecordEndEvent
{
};
