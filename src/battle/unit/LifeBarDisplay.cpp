/*
 * Shows a unit's life and level, and decides when the bar is visible. Init sets the slider's
 * range, colour and level text; after that UpdateDisplay moves the slider and judges visibility
 * from the life, the battle's status and _forceDisplay.
 */
#include "battle/unit/LifeBarDisplay.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "battle/flow/BattleSystem.h"
#include "battle/unit/Unit.h"
#include "core/look/ColorPalette.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "plan/replay/Replay.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/SettingsContent.h"
#include "world/IBattle.h"
#include "world/PVEStageData.h"

#include <algorithm>

void LifeBarDisplay::Init(int p_lifeMax, const std::shared_ptr<Unit>& p_unit)
{
    _unit = p_unit;
    if (m_slider)
    {
        m_slider->m_minValue = 0;
        m_slider->m_maxValue = static_cast<float>(p_lifeMax);
    }
    // Must follow the setting of m_maxValue, because a life equal to it counts as unhurt.
    UpdateDisplay(p_lifeMax);
    if (m_fill)
        m_fill->m_color = ColorPalette::Get(p_unit->ColorKeyTeam());
    const bool showsLevel = !p_unit->m_unitData->m_summon && Session::UserCurrent()->IsTutorialDone();
    // An army may yield a level below 1; the text then still shows 1.
    if (m_text)
        m_text->m_text = showsLevel ? std::to_string(std::max(1, Level())) : "";
}

int LifeBarDisplay::Level() const
{
    const auto& data = _unit->m_unitData;
    const auto levelIn = [&data](const std::shared_ptr<Army>& p_army) { return p_army ? p_army->LevelForUnit(data) : 1; };
    // In a replay both sides' levels come from the recorded armies, not from what the player owns
    // now.
    if (Session::State() == UserState::WatchingReplay && Session::ReplayCurrent())
    {
        const Replay& replay = *Session::ReplayCurrent();
        return levelIn(_unit->m_team == TeamPlayer::Passive ? replay.m_userPassiveArmy : replay.m_userActiveArmy);
    }
    if (_unit->m_team == User::Team() || Session::Practice())
        return UnitEvolutionsContainer::GetUnitLevel(data, SortType::Stat);
    const auto& battle = Session::BattleCurrent();
    // In these battles the opponent's army is preferred. In others, or if that army is absent, the
    // stage's army gives the level, and without a stage it is 1.
    const bool isAgainstPlan =
        Session::State() == UserState::PlayingPassive ||
        (battle && (battle->GetBattleType() == BattleType::RaidPVP || battle->GetBattleType() == BattleType::ConquestPVP));
    if (isAgainstPlan && Session::OpponentArmyCurrent())
        return levelIn(Session::OpponentArmyCurrent());
    const std::shared_ptr<PVEStageData> stage = Session::PVEStageDataCurrent();
    return levelIn(stage ? stage->m_army : nullptr);
}

void LifeBarDisplay::UpdateDisplay(int p_lifeCurrent)
{
    const float life = static_cast<float>(p_lifeCurrent);
    if (m_slider)
        m_slider->SetValue(life);
    const BattleStatus status = BattleSystem::Status();
    // With a maximum of 100, a life of 100 is unhurt and 99 is wounded. At 0 the bar is hidden
    // even while _forceDisplay is set.
    const bool isWounded = m_slider && status == BattleStatus::InBattle && life != m_slider->m_maxValue;
    Owner().SetActive(life > 0 && (status == BattleStatus::WaitingLanding || isWounded || _forceDisplay));
}

Routine LifeBarDisplay::ForceDisplay()
{
    _forceDisplay = true;
    co_await Seconds(SettingsContent::ReplayLifeBarDuration());
    _forceDisplay = false;
    // The life may have changed during the wait, so the slider's present value decides. Without a
    // slider the 0 hides the bar.
    UpdateDisplay(m_slider ? static_cast<int>(m_slider->Value()) : 0);
}
