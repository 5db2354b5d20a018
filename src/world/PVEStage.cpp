/*
 * Ties a raid on the world map to its scripted opponent, which is looked up by key on first use
 * and then kept. The battle type and the default reward depend on that lookup, while the names
 * come from the language table and need no opponent.
 */
#include "world/PVEStage.h"

#include "battle/flow/BattleReward.h"
#include "core/language/LanguageManager.h"
#include "session/GlobalDataManager.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"

#include <algorithm>

using Quorvel::LanguageManager;

PVEStage::PVEStage(int p_location, const std::string& p_pveNameKey, const std::shared_ptr<BattleReward>& p_reward, const Price& p_battleTax)
    : m_location(p_location), m_pveNameKey(p_pveNameKey), _reward(p_reward), _battleTax(p_battleTax)
{
    // A stage that was given a reward skips the lookup here and makes it on the first later call
    // of Data().
    if (!_reward && Data())
        _reward = std::make_shared<BattleReward>(GlobalDataManager::Data().m_tutorialFakeReward);
}

std::shared_ptr<PVEStageData> PVEStage::Data() const
{
    // A miss isn't remembered: _data stays null, and the next call searches the list again.
    if (!_data)
    {
        const auto& all = StagesContainer::PVEData();
        const auto found = std::ranges::find_if(all, [&](const auto& p_data) { return p_data && p_data->m_name == m_pveNameKey; });
        if (found != all.end())
            _data = *found;
    }
    return _data;
}

BattleType PVEStage::GetBattleType() const
{
    const std::shared_ptr<PVEStageData> data = Data();
    return data && data->m_PVEPassive ? BattleType::PVEPassive : BattleType::RaidPVE;
}

std::string PVEStage::GetName() const
{
    return LanguageManager::GetStringForKey(m_pveNameKey);
}

std::string PVEStage::GetOpponentName() const
{
    return LanguageManager::GetStringForKey("outpost.skulls");
}
