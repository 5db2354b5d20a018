/*
 * Works out a unit's stock once and sets the optional parts of the cell from that single result.
 * SetUnitData is the way in: a null unit goes to ShowNothing, while for any other the Stock
 * constructor combines the roster's errors with the squad in the editor. The private Show methods
 * then only write to the widgets. No Stock is kept between calls, so a change in the roster or the
 * squad is seen only when SetUnitData is called again.
 */
#include "army/card/UnitStockDisplay.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/card/LevelDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "presentation/look/MaterialCollection.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
void Paint(const Ref<Image>& p_image, const char* p_material)
{
    if (p_image)
        p_image->m_material = MaterialCollection::Get(p_material);
}

std::string WhyAllAreUsed(const UnitData& p_unit)
{
    // A hero's text takes his name in place of "[1]"; the text for troops names no unit.
    return p_unit.m_isHero ? LanguageManager::GetStringForKey("unit.oneused", {{"[1]", p_unit.LocalizedName()}})
                           : LanguageManager::GetStringForKey("unit.allused");
}
} // namespace

/// What the roster and the squad in the editor say about a unit.
struct UnitStockDisplay::Stock
{
    int m_count = 0;
    bool m_isOwned = false;
    bool m_isUsable = false; ///< false for a troop that has no camp or that the squad's hero can't lead
    bool m_isAllUsed = false;
    // The unit can't be taken from this cell. What counts depends on whether the cell has a
    // button.
    bool m_isOff = false;
    bool m_isShort = false; ///< not the squad's troop, and its camp can't fill the squad

    Stock(const std::shared_ptr<UnitData>& p_unit, bool p_showAllUsed, bool p_isButton)
    {
        const auto squad = EditSquadSystem::SquadEdited();
        const RosterError errors = Roster::HasUnit(p_unit);
        // The edited squad itself uses its hero and its troop. Without these two flags, its own
        // choice would be greyed as used up.
        const bool isHero = squad && squad->m_hero == p_unit;
        const bool isTroop = squad && squad->UnitType() == p_unit;
        m_isOwned = !HasAny(errors, RosterError::NoUnit);
        m_isUsable = !HasAny(errors, RosterError::NoCamp);
        m_isAllUsed = p_showAllUsed && HasAny(errors, RosterError::AllUnitsUsed) && !isHero && !isTroop;
        m_isShort = HasAny(errors, RosterError::CampTooSmall) && !isTroop;
        // With a squad open, a troop's count is what the hero can lead, so 0 also makes the troop
        // unusable. For heroes, or with no squad open, the count comes from the roster, and 0
        // leaves m_isUsable alone.
        if (squad && !p_unit->m_isHero)
        {
            m_count = Squad::MaxNumberOfUnit(squad->m_hero, p_unit);
            m_isUsable = m_isUsable && m_count != 0;
        }
        else
        {
            const auto army = Session::UserArmy();
            m_count = Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_unit, true, army ? army->m_map : nullptr);
        }
        // A unit that isn't owned is off, unless it is the squad's hero. A button adds stricter
        // rules: an owned troop without a camp is off on a cell with a button, but not on one
        // without.
        m_isOff = (!m_isOwned && !isHero) || (p_isButton && (!m_isOwned || !m_isUsable || m_isAllUsed));
    }
};

void UnitStockDisplay::SetUnitData(const std::shared_ptr<UnitData>& p_unit, bool p_showAllUsed)
{
    if (!p_unit)
        return ShowNothing();
    const Stock stock(p_unit, p_showAllUsed, m_button != nullptr);
    const bool isHad = stock.m_isOwned && stock.m_isUsable;
    ShowNumber(stock);
    ShowReason(stock.m_isAllUsed ? WhyAllAreUsed(*p_unit) : "");
    Show(m_titleBackground, stock.m_isOwned);
    Show(m_lock, !isHad);
    Show(m_recruit, p_unit->m_isHero && !stock.m_isOwned && !CampaignStage::CampaignStageUnlockingUnit(p_unit));
    Show(m_counter, isHad && !stock.m_isOff);
    Show(m_unknow, m_icon && !stock.m_isUsable && stock.m_isOff);
    if (m_levelDisplay)
        m_levelDisplay->ShowLevel(true);
    // A cell without an icon also keeps its background and border as they are.
    if (m_icon)
        ShowLook(isHad && !stock.m_isAllUsed && !stock.m_isOff);
}

void UnitStockDisplay::ShowNothing()
{
    if (m_levelDisplay)
        m_levelDisplay->ShowLevel(false);
    ShowReason("");
    Show(m_titleBackground, false);
    for (const auto& image : {m_background, m_icon})
        Paint(image, "UI_Desaturate");
}

void UnitStockDisplay::ShowNumber(const Stock& p_stock)
{
    if (!m_label)
        return;
    constexpr Color kRed{1, 0, 0, 1};
    m_label->SetEnabled(p_stock.m_isOwned && p_stock.m_isUsable);
    m_label->m_text = (m_showMultiplierSymbol ? "x" : "") + std::to_string(p_stock.m_count);
    // Set in both cases, because a cell is filled again for other units and would otherwise stay
    // red.
    m_label->m_color = p_stock.m_isShort ? kRed : Color{};
}

void UnitStockDisplay::ShowReason(const std::string& p_reason)
{
    Write(m_unavailableReasonLabel, p_reason);
    Show(m_unavailableReason, !p_reason.empty());
}

void UnitStockDisplay::ShowLook(bool p_available)
{
    if (m_levelDisplay)
        m_levelDisplay->SetEnabled(p_available);
    for (const auto& image : {m_icon, m_background})
        Paint(image, p_available ? "UI_Saturate" : "UI_Desaturate_dark");
    if (m_border)
        m_border->m_sprite = p_available ? m_borderSpriteOn : m_borderSpriteDisable;
}
