#pragma once
// Predicates on how far the player has come: the tutorial, the campaign, units and camps.
#include "events/TutorialState.h"
#include "sequence/condition/Comparator.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

class ProgressConditions
{
public:
    using Kind = std::shared_ptr<UnitData>;

    static bool TutorialState(::TutorialState p_state);
    static bool TutorialCompleted(const std::string& p_tutorialName, bool p_completed);
    /// Whether the current battle has this line of dialog, and its speaker exists. The context holds the dialog's number under "campaign",
    /// and the line's under p_indexKey.
    static bool CampaignDialogExist(Sequence& p_sequence, bool p_after, const std::string& p_indexKey);

    static bool HeroLevel(const Kind& p_unitData, Comparator p_comparator, int p_level);
    /// Whether this hero or troop is in training; without p_unitData, whether any is.
    static bool HeroLeveling(const Kind& p_unitData);
    // These test the camp that trains p_unit; false without such a camp.
    static bool CampLevel(const Kind& p_unit, Comparator p_comparator, int p_level);
    static bool CampInConstruction(const Kind& p_unit);

private:
    BOOST_DESCRIBE_CLASS(ProgressConditions, (),
                         (TutorialState, TutorialCompleted, CampaignDialogExist, HeroLevel, HeroLeveling, CampLevel, CampInConstruction),
                         (), ())
};
