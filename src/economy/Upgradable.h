#pragma once
// Anything that the player upgrades level by level, for a price and some time: a building, or an evolution line of a unit. Buttons, popups
// and prices treat them alike.
#include "economy/Upgrade.h"
#include "engine/object/Object.h"

#include <string>

class Upgradable : public Object
{
public:
    virtual const Upgrade* CurrentUpgrade() const = 0; ///< the level reached; null before the first level
    virtual const Upgrade* NextUpgrade() const = 0;    ///< null at the highest level

    // --- The running upgrade ---
    virtual bool Upgrading() const = 0;
    virtual double UpgradeTimeLeft() const = 0; ///< seconds, negative once the upgrade is over; meaningless when none runs
    /// Pays this much premium currency and ends the wait. The caller sends the request.
    virtual void AccelerateBuild(int p_premiumAcceleration) = 0;
    /// Queues the request that ends the upgrade now and one for the balances. The caller sends the batch.
    virtual void BatchAccelerateRequest() = 0;

    // --- What the player needs for the next level ---
    virtual bool Locked() const = 0;
    virtual bool MasterLocked() const = 0;        ///< the next level needs a higher master-lock level
    virtual std::string LockedString() const = 0; ///< says how to open the most important lock; empty when there is none
    virtual bool ShowTutorialArrow() const = 0;
};
