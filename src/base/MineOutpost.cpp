/*
 * Sets up the mine model on an outpost's map for the current situation. Start decides whether it
 * takes taps, which level the model has and whether the miners show; Upgrade answers a tap. Both
 * the miners and the popup depend on the plan editor's state.
 */
#include "base/MineOutpost.h"

#include "base/Mine.h"
#include "base/view/UpgradeDisplay.h"
#include "engine/content/Assets.h"
#include "engine/physics/Collider.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequencePlayer.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"

void MineOutpost::Start()
{
    // During a battle the mine must not catch taps.
    if (m_collider)
        m_collider->SetEnabled(!Session::BattleCurrent());
    if (m_upgradeDisplay)
        m_upgradeDisplay->SetLevel(LevelShown(), false);
    UpdateDisplay();
}

int MineOutpost::LevelShown()
{
    if (const auto& battle = Session::BattleCurrent())
    {
        // In other kinds of battle the map's outpost doesn't count, and the model gets level 0.
        const BattleType type = battle->GetBattleType();
        if (type != BattleType::ConquestPVE && type != BattleType::ConquestPVP && type != BattleType::PVEPassive)
            return 0;
    }
    const auto outpost = StagesContainer::OutpostOn(Session::MapCurrent());
    // Each link may be absent: no outpost on this map, no mine on it, or no current level. All of
    // them end in level 0.
    const auto level = outpost && outpost->Mine() ? outpost->Mine()->EvolutionCurrent() : nullptr;
    return level ? level->m_upgrade.m_level : 0;
}

void MineOutpost::UpdateDisplay()
{
    for (const auto& player : Owner().GetComponentsInChildren<SequencePlayer>(true))
        player->Owner().SetActive(Session::State() == UserState::EditingPassive);
}

void MineOutpost::Upgrade()
{
    if (Session::UserCurrent()->IsTutorialDone() && Session::State() == UserState::EditingPassive)
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupUpgradeMine"), BlurMode::NoBlur, false, true);
}
