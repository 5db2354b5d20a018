#pragma once
// A camp, a mine or a storage, with its level and at most one running upgrade.
//
// The User owns the camp's buildings, in lists that are replaced whenever the server sends them. A view may still hold a building that is
// no longer listed: compare the pointers to find out. A building changes at once; the requests to the server are queued separately.
// TimerBuildingSystem updates the buildings and knows which one is being upgraded.
#include "base/BuildingData.h"
#include "economy/Upgradable.h"
#include "events/BuildingEvents.h"

#include <algorithm>
#include <functional>
#include <string_view>

class SceneObject;
class Sprite;

class Building : public Upgradable
{
public:
    // --- Kind and level. Subclasses return the first three with their own record types ---
    const std::shared_ptr<BuildingData>& Data() const { return _data; } ///< null for a kind that the game doesn't know
    const std::shared_ptr<BuildingEvolution>& EvolutionCurrent() const { return _evolutionCurrent; } ///< null for an unknown level
    const std::shared_ptr<BuildingEvolution>& EvolutionNext() const { return _evolutionNext; }       ///< null when there is none
    const Upgrade* CurrentUpgrade() const override { return _evolutionCurrent ? &_evolutionCurrent->m_upgrade : nullptr; }
    const Upgrade* NextUpgrade() const override { return _evolutionNext ? &_evolutionNext->m_upgrade : nullptr; }
    virtual std::string GetNameKey() const = 0;
    std::string GetName() const; ///< in the player's language

    /// The key under which the User remembers the end of the upgrade until the player has seen it. The building's view sets it.
    const std::string& AnimationUpgradeName() const { return _animationUpgradeName; }
    void SetAnimationUpgradeName(const std::string& p_name);

    // --- The running upgrade ---
    bool InConstruction() const { return _nextLevelAt > 0; }
    /// Seconds left; can be below 0 until TimerBuildingSystem ends the upgrade. 0 when none runs.
    double BuldingTimeLeft() const;
    bool Upgrading() const override { return InConstruction(); }
    double UpgradeTimeLeft() const override { return BuldingTimeLeft(); }
    /// Starts the upgrade to the next level, which is paid for already.
    void BuildNextLevel();
    void AccelerateBuild(int p_premiumAcceleration) override;
    void UpgradeEnded();
    /// Stops the running upgrade. Without one, lowers the level by one. Nothing is paid back.
    void CancelBuild();
    /// Called at every fixed step.
    virtual void UpdateTime();

    /// Handles the reply to an acceleration. After a refusal, calls CancelBuild.
    void BuyHandler(const Value& p_values, bool p_success);

    // --- Locked by progress ---
    bool MasterLocked() const override; ///< the next level needs a higher master-lock level
    bool Locked() const override { return MasterLocked(); }
    std::string MasterLockedString() const; ///< says which stage opens the master lock; empty when it is open
    std::string LockedString() const override { return MasterLockedString(); }
    bool ShowTutorialArrow() const override;

    /// Creates the button on a place where a building can be bought. Icon and action are optional.
    static SceneObject& CreateBuyButton(SceneObject& p_parent, const std::shared_ptr<Sprite>& p_icon, std::function<void()> p_action);

protected:
    /// Finds the records of this level and of the next.
    virtual void UpdateLevel(int p_level) = 0;
    /// The event that announces a changed level.
    virtual std::unique_ptr<BuildingUpgradeEndEvent> CreateUpgradeEvent() = 0;
    /// The event that announces the start of an upgrade; null for a kind of building without one.
    virtual std::unique_ptr<BuildingUpgradeBeginEvent> CreateUpgradeBeginEvent() { return nullptr; }

    /// Sets the level and the end of the running upgrade. For the constructors, after FindData.
    void SetState(int p_level, int p_upgradeAvailableTimestamp);
    /// Queues the request of an acceleration. Its reply goes to BuyHandler.
    void BatchAccelerate(std::string_view p_request, Value p_data);

    std::shared_ptr<BuildingData> _data;
    std::shared_ptr<BuildingEvolution> _evolutionCurrent;
    std::shared_ptr<BuildingEvolution> _evolutionNext;

private:
    void RememberEnd() const;

    int _nextLevelAt = -1; ///< the server's time at which the upgrade ends; below 1 when none runs
    std::string _animationUpgradeName;
};

/// A kind of building with records of its own: MineData with its list of MineEvolution, for instance.
template <class Record, class Base = Building>
class BuildingOf : public Base
{
public:
    using Evolution = typename decltype(Record::m_evolutions)::value_type::element_type;

    std::shared_ptr<Record> Data() const { return std::static_pointer_cast<Record>(this->_data); }
    std::shared_ptr<Evolution> EvolutionCurrent() const { return std::static_pointer_cast<Evolution>(this->_evolutionCurrent); }
    std::shared_ptr<Evolution> EvolutionNext() const { return std::static_pointer_cast<Evolution>(this->_evolutionNext); }

protected:
    using Base::Base;

    /// Sets _data to the first record with this value in this field.
    template <class Field, class T>
    void FindData(const std::vector<std::shared_ptr<Record>>& p_records, Field p_field, const T& p_value)
    {
        const auto found = std::ranges::find_if(p_records, [&](const auto& p_each) { return std::invoke(p_field, *p_each) == p_value; });
        if (found != p_records.end())
            this->_data = *found;
    }

    void UpdateLevel(int p_level) override
    {
        this->_evolutionCurrent = nullptr;
        this->_evolutionNext = nullptr;
        if (!this->_data)
            return;
        for (const auto& evolution : static_cast<const Record&>(*this->_data).m_evolutions)
        {
            const int level = evolution->m_upgrade.m_level;
            if (level == p_level && !this->_evolutionCurrent)
                this->_evolutionCurrent = evolution;
            if (level > p_level && !this->_evolutionNext)
                this->_evolutionNext = evolution;
        }
    }
};
