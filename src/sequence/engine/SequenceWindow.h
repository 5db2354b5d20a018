#pragma once
// The debug window for authors of sequences: all owners with their contexts and last steps, to show why nothing happened. Below, the shared
// contexts and the functions that steps may call.
class SequenceWindow
{
public:
    /// Fills the current debug window.
    static void Draw();
};
