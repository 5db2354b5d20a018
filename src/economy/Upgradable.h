#pragma once
// What rises level by level, for a price and some time: a building, or one of the lines along which a unit improves. Buttons,
// popups and prices treat them alike through this.
#include "economy/Upgrade.h"
#include "engine/object/Object.h"

#include <string>

class Upgradable : public Object
{
public:
    virtual const Upgrade* CurrentUpgrade() const = 0; ///< the level reached; null before the first
    virtual const Upgrade* NextUpgrade() const = 0;    ///< null at the highest level

    // --- The running upgrade ---
    virtual bool Upgrading() const = 0;
    virtual double UpgradeTimeLeft() const = 0; ///< seconds; below 0 once it is over, and of no meaning when none runs
    /// Ends it for this much premium currency. The request is up to the caller.
    virtual void AccelerateBuild(int p_premiumAcceleration) = 0;
    /// Queues the request to end it now, and one for the balances after it. The caller sends the batch.
    virtual void BatchAccelerateRequest() = 0;

    // --- What stands between the player and the next level ---
    virtual bool Locked() const = 0;
    virtual bool MasterLocked() const = 0;        ///< by the campaign
    virtual std::string LockedString() const = 0; ///< says how to open the most important lock; empty when there is none
    virtual bool ShowTutorialArrow() const = 0;
};
