#pragma once
// The debug window for authors of sequences: all owners, their contexts and their last steps, to show why nothing happened. Below, the
// functions that steps may call.
class SequenceWindow
{
public:
    /// Fills the current debug window.
    static void Draw();
};
