#pragma once
// Runs the scripted sequences. There are none to run yet.

class SequenceSystem
{
public:
    static void PreloadSequences() {}
    /// Drops the sequences whose owner is gone.
    static void Clear() {}
    /// Drops all of them, and what they share.
    static void Reset() {}
};
