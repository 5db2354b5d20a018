#pragma once

/// A loading begins: the still clear screen starts to fade out.
struct LoadingStartEvent
{
};
