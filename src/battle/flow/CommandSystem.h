#pragma once
// Gives and records the commands of a battle, frame by frame.

class CommandSystem
{
public:
    /// The next battle begins at frame 0.
    static void Reset() {}
};
