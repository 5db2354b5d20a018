/*
 * Feeds the shield's sequence with the place or squad to protect, and in the plan editor shows and
 * sounds whether the hero's squad is near enough for its improved charge. Load sets up the
 * distance check only for a hero with the right mutagen. Its events then switch the display and
 * keep the last result, which OnObjectSelection uses to choose a sound.
 */
#include "battle/skill/SquadBonusTroopShield.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/AreaDetection.h"
#include "battle/skill/SnapSquadContainer.h"
#include "battle/skill/SquadContainer.h"
#include "battle/unit/Unit.h"
#include "engine/platform/Log.h"

namespace
{
constexpr SquadBonusKind kTroopShield{BonusType::TroopShield, "TroopShield_Passive", "", "Hero_Paladin_ShieldTaken",
                                      "Hero_Paladin_ShieldPut"};
constexpr const char* kNearSound = "Hero_Paladin_Special_FeedbackAngel_Stop";
constexpr const char* kFarSound = "Hero_Paladin_Special_FeedbackAngel_Start";
} // namespace

SquadBonusTroopShield::SquadBonusTroopShield(int p_id) : SquadBonusSnapped(kTroopShield, p_id) {}

void SquadBonusTroopShield::Bind(const std::shared_ptr<Squad>& p_squad)
{
    SquadBonusSnapped::Bind(p_squad);
    Log::Info("_snapSquad = {}", _snapSquad->SquadId());
}

void SquadBonusTroopShield::Load()
{
    SquadBonusSnapped::Load();
    _improvedChargeContainer = Part<ImprovedChargeContainer>();
    InitImprovedCharge();
}

void SquadBonusTroopShield::InitImprovedCharge()
{
    // Every link from the squad to its hero may be missing, and then the distance check is simply
    // not set up.
    const auto group = m_squad ? m_squad->m_group.Lock() : nullptr;
    const auto hero = group ? group->m_hero.Lock() : nullptr;
    if (!_improvedChargeContainer || !hero || !hero->m_variableBundle || !hero->m_variableBundle->HasMutagen("InvokeVeteranTroop"))
        return;
    if (const auto* const distance = hero->m_variableBundle->Get<VariableFloat>("improved.charge.distance"))
        _improvedChargeContainer->Init(m_squad.Lock(), distance->Value());
}

void SquadBonusTroopShield::HandleEvent(const ImprovedChargeContainerEvent& p_event)
{
    if (_improvedChargeContainer)
    {
        // The display object and m_hideObjects get opposite states, so just one of the two is on
        // at a time.
        _improvedChargeContainer->SetImprovedChargeDisplayObjectState(!p_event.m_isBelowDistance);
        for (const Ref<SceneObject>& object : _improvedChargeContainer->m_hideObjects)
            if (object)
                object->SetActive(p_event.m_isBelowDistance);
    }
    _isChargeBelowDistance = p_event.m_isBelowDistance;
    // Silent on the first load, and for a token that isn't selected.
    if (!p_event.m_isFirstLoad && Selected().get() == this)
        PostSound(_isChargeBelowDistance ? kNearSound : kFarSound);
}

void SquadBonusTroopShield::OnObjectSelection(const Ref<SceneObject>& p_object)
{
    SquadBonusSnapped::OnObjectSelection(p_object);
    // Only a squad that is too far makes a sound here: selecting this token posts the start event,
    // selecting anything else the stop event. The test of m_sceneObject keeps an empty selection
    // from matching a token without a scene object.
    if (!_isChargeBelowDistance)
        PostSound(m_sceneObject && p_object == m_sceneObject ? kFarSound : kNearSound);
}

void SquadBonusTroopShield::FillContext(SquadContainer& p_container, const std::shared_ptr<Unit>&)
{
    // HandleEvent has checked _areaDetection before it calls this, so the fallback below can use
    // it without a test.
    const auto own = m_squad ? m_squad->m_group.Lock() : nullptr;
    if (own && own->m_move)
        p_container.AddContextValue("@selfPos", own->m_move->Centroid());
    const auto snapped = _snapSquad->IsSnapped() ? SnapSquadContainer::SnappedGroup(*_snapSquad) : nullptr;
    // If the token isn't snapped, or the squad it is snapped to has fallen, the shield protects the token's place.
    if (snapped && snapped->m_move && !snapped->m_units.empty())
    {
        p_container.AddContextValue("@squad", snapped);
        p_container.AddContextValue("@targetPos", snapped->m_move->Centroid());
    }
    else
        p_container.AddContextValue("@targetPos", _areaDetection->Owner().Position());
}
