/*
 * Draws a hero's cell from three facts: whether it is locked, whether the player owns it, and its
 * availability. SetUnitData and OnEnable both lead to UpdateDisplay, which works out lock and
 * ownership once and hands them to ShowPictures and ShowOffer.
 */
#include "army/shop/BuyHeroCell.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/shop/BuyUnit.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"
#include "engine/ui/widget/Button.h"
#include "presentation/look/MaterialCollection.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/UnitContent.h"
#include "world/CampaignStage.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
// A hero that is still to come doesn't count as locked, and neither does one that no campaign
// stage unlocks.
bool IsLocked(const std::shared_ptr<UnitData>& p_hero)
{
    return p_hero->m_availability == UnitData::Availability::Yes && !Session::UserCurrent()->IsUnlocked(p_hero) &&
           CampaignStage::CampaignStageUnlockingUnit(p_hero);
}
} // namespace

void BuyHeroCell::SetUnitData(const std::shared_ptr<UnitData>& p_unit)
{
    _unit = p_unit;
    UpdateDisplay();
}

void BuyHeroCell::OpenDetails()
{
    BuyUnit::Open(m_popup, _unit);
}

void BuyHeroCell::UpdateDisplay()
{
    // OnEnable can run before SetUnitData has brought a hero.
    if (!_unit)
        return;
    const bool isLocked = IsLocked(_unit);
    const bool isOwned = Session::UserCurrent()->UnitRoster()->NumberOfUnit(_unit, false) > 0;
    ShowPictures(isLocked, isOwned);
    ShowOffer(isLocked);
    for (const auto& object : m_activeWhenRecruited)
        Show(object, isOwned);
}

void BuyHeroCell::ShowPictures(bool p_isLocked, bool p_isOwned)
{
    Draw(m_image, p_isOwned ? _unit->m_icon : SpriteCollection::Get("icon.attribute_power_" + _unit->ShortName()));
    if (m_image)
        m_image->m_material = MaterialCollection::Get(p_isLocked ? "UI_Desaturate_dark" : "UI_Saturate");
    if (m_circleImage)
        m_circleImage->m_sprite = p_isLocked ? m_circleSpriteLightGray : m_circleSpriteNormal;
    if (m_lockedBackground)
        m_lockedBackground->Owner().SetActive(p_isLocked);
    // A recruited hero that isn't locked shows neither background. One that is still to come shows
    // this one, unless it is owned.
    if (m_buyBackground)
        m_buyBackground->Owner().SetActive(!p_isLocked && !p_isOwned);
    // For a hero that is still to come, the button's graphic is therefore the locked background,
    // although that one is hidden.
    const bool isForSale = !p_isLocked && _unit->m_availability == UnitData::Availability::Yes;
    if (m_button)
        m_button->m_targetGraphic = isForSale ? m_buyBackground : m_lockedBackground;
}

void BuyHeroCell::ShowOffer(bool p_isLocked)
{
    const bool isComing = _unit->m_availability == UnitData::Availability::ComingSoon;
    Write(m_textBuy, LanguageManager::GetStringForKey(isComing ? "common.nextherosoon" : "hero.buy.button"));
    // A locked hero loses only this text; its price is still updated below.
    if (m_textBuy)
        m_textBuy->SetEnabled(!p_isLocked);
    if (m_price)
        m_price->UpdateWithFirst(UnitContent::PriceForUnit(_unit->m_nameKey));
}
