#pragma once
// Leads a new player through the first steps.

class Tutorial
{
public:
    /// Gives the player what the current step of the tutorial needs. The steps do not exist yet.
    static void UpdateTutorialData() {}
};
