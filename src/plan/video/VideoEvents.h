#pragma once
// Events about films of battles.

/// The player wants to share the last film.
struct ReplayKitShareRecordEvent
{
};

/// A film has been finished.
struct ReplayKitRecordEndEvent
{
};
