#pragma once

/// A fade-out that belongs to a loading begins over a clear screen.
struct LoadingStartEvent
{
};
