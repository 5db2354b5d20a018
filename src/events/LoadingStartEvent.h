#pragma once

/// A loading begins: the screen starts to fade out.
struct LoadingStartEvent
{
};
