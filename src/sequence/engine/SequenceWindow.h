#pragma once
// The debug window for authors of sequences: who owns some, what they remember, and what their last steps did, so that one
// sees why nothing happened. Below, the functions that steps may call.
class SequenceWindow
{
public:
    /// Fills the current debug window.
    static void Draw();
};
