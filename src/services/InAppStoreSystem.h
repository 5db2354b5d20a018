#pragma once
// Sells currency for real money. There is nothing to buy yet.

class InAppStoreSystem
{
public:
    static bool Buying() { return false; } ///< a purchase is under way
};
