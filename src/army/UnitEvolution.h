#pragma once
// An evolution line of a unit (its stats, its power or its leadership of one troop): the level reached, the training for the next one, and
// the locks.
//
// UnitEvolutionsContainer owns the lines. The level reached changes the unit's stats on the player's side.
#include "army/UnitEvolutionData.h"
#include "economy/Upgradable.h"

class UnitData;
class UnitEvolution;

/// A training was paid and started, or has finished (then without price and line).
struct HeroUpgradeEvent
{
    std::shared_ptr<UnitData> m_unit;
    bool m_finish = false;
    std::optional<Price> m_upgradePrice;
    std::shared_ptr<UnitEvolution> m_evolution;
};

struct HeroAccelerateEvent
{
    int m_premiumAcceleration = 0;
    std::shared_ptr<UnitEvolution> m_evolution;
    double m_timeRemaining = 0; ///< seconds that were left

    HeroAccelerateEvent(double p_timeRemaining, std::shared_ptr<UnitEvolution> p_evolution, int p_premiumAcceleration)
        : m_premiumAcceleration(p_premiumAcceleration), m_evolution(std::move(p_evolution)), m_timeRemaining(p_timeRemaining)
    {
    }
};

class UnitEvolution : public Upgradable
{
public:
    using Record = std::shared_ptr<UnitEvolutionData>;

    /// Creates a line. p_nextLevelAt: the server's time at which its training ends, below 1 for none.
    static std::shared_ptr<UnitEvolution> Create(const std::shared_ptr<::UnitData>& p_unitData, const std::string& p_category, int p_level,
                                                 int p_nextLevelAt);

    const std::shared_ptr<::UnitData>& UnitData() const { return _unitData; }
    ::SortType SortType() const { return _sortType; }
    const std::string& Category() const { return _category; }
    bool IsStarter() const { return _isStarter; } ///< all its records are starters

    const Record& CurrentEvolution() const { return _currentEvolutionData; } ///< null at level 0
    const Record& NextEvolution() const { return _nextEvolutionData; }       ///< null when there is no higher level
    const std::vector<Record>& Evolutions() const { return _evolutions; }    ///< sorted by level
    int Level() const { return _currentEvolutionData ? _currentEvolutionData->m_upgrade.m_level : 0; }
    bool UserBought() const { return _currentEvolutionData != nullptr; }
    bool IsCompleted() const { return _currentEvolutionData && !_nextEvolutionData; }

    const Upgrade* CurrentUpgrade() const override { return UpgradeOf(_currentEvolutionData); }
    const Upgrade* NextUpgrade() const override { return UpgradeOf(_nextEvolutionData); }

    void UpdateLevel(int p_level);
    /// Sets this line's modifiers on the unit's stats to those of the levels reached. Does nothing at level 0.
    void UpdateVariableBundle();

    // Training.
    bool Upgrading() const override { return _nextLevelAt > 0; }
    double UpgradeTimeLeft() const override;
    /// Starts a training that ends at p_value, and takes a free slot if there is one. Below 1, ends the training and frees its slot; the
    /// camp may then celebrate it as finished.
    void SetCompletedAt(int p_value);
    void BuildNextLevel(const Price& p_upgradePrice);
    void AccelerateBuild(int p_premiumAcceleration) override;
    /// Completes a training whose time is over.
    void UpdateTime();
    /// These two queue their requests; the caller sends the batch. If a request fails, the session starts over.
    void BatchBuyRequest(bool p_completeWithPremium);
    void BatchAccelerateRequest() override;

    // The locks of the next level. All are open when there is no next level.
    bool MasterLocked() const override;
    bool HeroLevelLocked() const;
    bool CampLevelLocked() const;
    bool SkullsLocked() const;   ///< its troop has no camp yet
    bool WaitsForBattle() const; ///< the player must win a campaign battle to open a lock
    bool Locked() const override { return MasterLocked() || HeroLevelLocked() || CampLevelLocked() || SkullsLocked(); }
    /// Not the opposite of Locked(): tests only two of its four locks.
    bool Unlocked() const { return !HeroLevelLocked() && !CampLevelLocked(); }
    std::string MasterlockedString() const; ///< this and the next three: empty when their lock is open
    std::string LevelLockedString() const;
    std::string CampLockedString() const;
    std::string SkullsLockedString() const;
    std::string LockedString() const override; ///< the text of one closed lock; empty when all are open

    std::string NameKey() const;
    std::string DescriptionKey() const;
    std::string IconName() const;
    /// The troop that a leadership line is about; null for other lines.
    std::shared_ptr<::UnitData> LeadershipTroop() const;
    bool ShowTutorialArrow() const override;

private:
    explicit UnitEvolution(const std::shared_ptr<::UnitData>& p_unitData) : _unitData(p_unitData) {}

    static const Upgrade* UpgradeOf(const Record& p_record) { return p_record ? &p_record->m_upgrade : nullptr; }
    void TakeRecords(const std::string& p_category);
    std::string UpgradeMarker() const;
    int RequiredUnitLevel() const;
    /// The troop whose camp this line needs; null when it needs none.
    std::shared_ptr<::UnitData> TroopOfCamp() const;
    void BatchRequest(const std::string& p_action, bool p_completeWithPremium);

    std::shared_ptr<::UnitData> _unitData;
    ::SortType _sortType = ::SortType::Stat;
    std::string _category;
    bool _isStarter = false;
    Record _currentEvolutionData;
    Record _nextEvolutionData;
    std::vector<Record> _evolutions;
    int _nextLevelAt = -1;
    mutable std::shared_ptr<::UnitData> _leadershipTroop;
};
