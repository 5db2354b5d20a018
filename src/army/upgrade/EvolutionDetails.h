#pragma once
// The views of what an evolution line's next level brings: more troops to lead, a better power, or better stats.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class Image;
class Text;
class UnitEvolution;

/// The gain of the next level: "+1" troop to lead, or "+10%" life. Empty without such a gain.
std::string NextGain(const UnitEvolution& p_line);

class LeadershipEvolutionDisplay : public Component
{
public:
    Ref<Image> m_troopIcon;              ///< optional, like the text
    Ref<Text> m_leadershipEvolutionText; ///< "10 +2"
    Color m_upgradeColor{0.22f, 0.393f, 0.142f, 1};

    void SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution);

private:
    BOOST_DESCRIBE_CLASS(LeadershipEvolutionDisplay, (Component), (m_troopIcon, m_leadershipEvolutionText, m_upgradeColor), (), ())
};

class AbilityEvolutionDisplay : public Component
{
public:
    Ref<Text> m_abilityDescription;
    Ref<Image> m_abilityIcon;

    void SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_evolution);

private:
    BOOST_DESCRIBE_CLASS(AbilityEvolutionDisplay, (Component), (m_abilityDescription, m_abilityIcon), (), ())
};

class StatsEvolutionDisplay : public Component
{
public:
    std::vector<Ref<Text>> m_stats; ///< life, armour, close damage, ranged damage: "120 + 15"
    Color m_upgradeColor{0.22f, 0.393f, 0.142f, 1};

    void SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution);

private:
    BOOST_DESCRIBE_CLASS(StatsEvolutionDisplay, (Component), (m_stats, m_upgradeColor), (), ())
};
