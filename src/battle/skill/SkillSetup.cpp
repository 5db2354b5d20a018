/*
 * Makes the skill components known through RegisterType and fills ISquadBonus::s_makers, the map
 * in which ISquadBonus::Create looks up a BonusType.
 */
#include "battle/skill/SkillSetup.h"

#include "battle/skill/SnapSquadCondition.h"
#include "battle/skill/SnapSquadContainer.h"
#include "battle/skill/SquadBonusBird.h"
#include "battle/skill/SquadBonusTimed.h"
#include "battle/skill/SquadBonusTrap.h"
#include "battle/skill/SquadBonusTroopShield.h"
#include "battle/skill/SquadContainer.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "sequence/engine/SequenceData.h"

namespace
{
// Each instance is a plain function with the signature that s_makers stores. T must be
// constructible from the id alone.
template <class T>
std::shared_ptr<ISquadBonus> Make(int p_id)
{
    return std::make_shared<T>(p_id);
}
} // namespace

void RegisterSkillTypes()
{
    RegisterType<SnapSquadCondition>();
    RegisterType<SnapSquadConditionNomadBird>();
    RegisterType<SnapSquadContainer>();
    RegisterType<SquadContainer>();
    // Replaces the whole map. For a kind that isn't listed here, Create returns null.
    ISquadBonus::s_makers = {
        {BonusType::Bird, Make<SquadBonusBird>},
        {BonusType::Trap, Make<SquadBonusTrap>},
        {BonusType::Meteor, Make<SquadBonusMeteor>},
        {BonusType::Teleporter, Make<SquadBonusTeleporter>},
        {BonusType::IceTrap, Make<SquadBonusIceTrap>},
        {BonusType::Stag, Make<SquadBonusStag>},
        {BonusType::TroopShield, Make<SquadBonusTroopShield>},
    };
}
