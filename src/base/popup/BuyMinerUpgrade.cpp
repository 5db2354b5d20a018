/*
 * Draws a mine's production and storage, and requests its next level. The session state decides
 * which mine that is: in EditingActive the one given to SetMine, otherwise the one of the outpost
 * on the current map. Drawing and request both ask GetBuilding, so they follow the same rule.
 */
#include "base/popup/BuyMinerUpgrade.h"

#include "base/Mine.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>

using Quorvel::LanguageManager;

void BuyMinerUpgrade::SetMine(const std::shared_ptr<Mine>& p_mine)
{
    _mine = p_mine;
    UpdateDisplay();
}

std::shared_ptr<Building> BuyMinerUpgrade::GetBuilding() const
{
    if (Session::State() == UserState::EditingActive)
        return _mine;
    const auto outpost = StagesContainer::OutpostOn(Session::MapCurrent());
    // Without an outpost the result is null, and UpdateDisplay then leaves the popup as it is.
    return outpost ? outpost->Mine() : nullptr;
}

bool BuyMinerUpgrade::CanBuy()
{
    return Session::State() == UserState::EditingActive;
}

void BuyMinerUpgrade::UpdateDisplay()
{
    const auto mine = std::dynamic_pointer_cast<Mine>(GetBuilding());
    if (!mine)
        return;
    // The text and sprite keys below are built from the lower-case name: a type named Gold would
    // give "mine.upgrade.maxgold".
    const std::string currency = boost::algorithm::to_lower_copy(std::string(boost::describe::enum_to_string(mine->m_type, "")));
    if (m_evolutionButtonsContainer && Session::State() == UserState::EditingPassive)
        m_evolutionButtonsContainer->Owner().SetActive(false);
    m_storageLabel->m_text = LanguageManager::GetStringForKey("mine.upgrade.max" + currency);
    m_productionLabel->m_text = LanguageManager::GetStringForKey("mine.upgrade." + currency);
    m_productionIcon->m_sprite = Money::Icon(mine->m_type);
    m_storageIcon->m_sprite = SpriteCollection::Get("unlock.building.storage." + currency);

    if (const auto current = mine->EvolutionCurrent())
    {
        // Where buying isn't possible, or no level is left, the mine is compared with itself and
        // the popup promises no gain.
        const auto next = CanBuy() && mine->EvolutionNext() ? mine->EvolutionNext() : current;
        // The casts drop any fraction before the comparison: rates of 10.4 and 10.9 would both
        // count as 10 and show no increase.
        m_production->m_text = GetIncreaseString(static_cast<int>(current->m_productionRate), static_cast<int>(next->m_productionRate));
        m_storage->m_text = GetIncreaseString(current->m_storageLocal, next->m_storageLocal);
    }
    BuyBuildingUpgrade::UpdateDisplay();
}

void BuyMinerUpgrade::SendBuyUpgradeRequest(bool p_completeWithPremium)
{
    const auto mine = std::dynamic_pointer_cast<Mine>(GetBuilding());
    // The cast result is null when there is no mine, and the last level has no next one; either
    // way nothing is sent.
    if (mine && mine->EvolutionNext())
        SendUpgrade("mines_upgrade",
                    Value::Of({{"level", mine->EvolutionNext()->m_upgrade.m_level},
                               {"index", mine->Index()},
                               {"resource_type", boost::describe::enum_to_string(mine->m_type, "")}}),
                    p_completeWithPremium);
}
