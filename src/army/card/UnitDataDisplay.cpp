/*
 * Fills a unit's card and opens popups that carry such a card. SetUnitData stores the unit, and
 * the Show methods then read it from m_unit; apart from ShowLevel, which checks for null itself,
 * they need a unit there. ShowLevel also runs alone, when a HeroUpgradeEvent reports a finished
 * training. A lock by the campaign both hides the price and greys the pictures. OpenPopup builds a
 * popup from a template and fills the card on it through the same SetUnitData.
 */
#include "army/card/UnitDataDisplay.h"

#include "army/card/LevelDisplay.h"
#include "army/card/PowerInfoDisplay.h"
#include "army/stat/UnitsBundleManager.h"
#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "core/util/DeviceUtils.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/Clock.h"
#include "engine/object/SceneObject.h"
#include "presentation/look/MaterialCollection.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"
#include "session/content/UnitContent.h"
#include "start/AutoLogout.h"
#include "world/CampaignStage.h"

#include <algorithm>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
std::string CategoryText(SkillCategory p_category)
{
    switch (p_category)
    {
    case SkillCategory::Weak:
        return LanguageManager::GetStringForKey("category.weak");
    case SkillCategory::Medium:
        return LanguageManager::GetStringForKey("category.medium");
    case SkillCategory::Strong:
        return LanguageManager::GetStringForKey("category.strong");
    // Leaves the switch for the common return, which also serves a value outside the enum.
    case SkillCategory::None:
        break;
    }
    return LanguageManager::GetStringForKey("category.none");
}

bool IsLockedByCampaign(const std::shared_ptr<UnitData>& p_unit)
{
    // The stage that unlocks the unit has to be passed, not just reached: with an unlocking stage
    // at 5, the unit is locked while the current one is 5 and free at 6. When one of the two
    // stages is missing, the unit counts as not locked.
    const auto unlocking = CampaignStage::CampaignStageUnlockingUnit(p_unit);
    const auto& current = Session::CampaignCurrent();
    return unlocking && current && unlocking->m_ordering >= current->m_ordering;
}
} // namespace

void UnitDataDisplay::HandleEvent(const HeroUpgradeEvent& p_event)
{
    // An event without m_finish, or for another unit, changes nothing here.
    if (p_event.m_finish && p_event.m_unit == m_unit)
        ShowLevel();
}

void UnitDataDisplay::SetUnitData(const std::shared_ptr<UnitData>& p_unit, bool p_displayLevel, bool p_hideVideo)
{
    m_unit = p_unit;
    // Runs for null too, because it hides the level badge.
    ShowLevel();
    Show(m_noUnit, !p_unit);
    if (p_unit)
    {
        ShowPictures();
        ShowTexts();
        ShowPrice();
        ShowCampaignLock();
    }
    else
        ShowNothing();
    Show(m_disableIfNull, p_unit && p_unit->m_availability == UnitData::Availability::Yes);
    Show(m_level, p_displayLevel && p_unit);
    Show(m_watchButton, !p_hideVideo);
}

void UnitDataDisplay::ShowPictures()
{
    if (m_colorBackground)
        m_colorBackground->m_color = m_unit->m_backgroundColor;
    Draw(m_imageFull, m_unit->ImageFull());
    // Set in both cases, since the card may have shown another unit before.
    if (m_imageFull)
        m_imageFull->m_color = m_unit->m_availability == UnitData::Availability::ComingSoon ? Color{0, 0, 0, 1} : Color{};
    const bool showsAttack = m_useAttackIcon && Session::State() != UserState::EditingPassive;
    Draw(m_imageIcon, showsAttack ? m_unit->m_iconAttack : m_unit->m_icon);
    Draw(m_imageIconHead, m_unit->m_iconHead);
    Draw(m_imagePortrait, m_unit->m_portrait);
    if (!m_power1Display)
        return;
    // This shared pointer points at m_power1 but shares ownership of the whole unit, so the panel
    // keeps the unit alive for as long as it holds the power.
    m_power1Display->SetPowerInfo({m_unit, &m_unit->m_power1});
    // Depends on the call above, which switches the icon on or off by whether the power has a
    // sprite.
    Show(m_powerBanner, m_power1Display->m_icon && m_power1Display->m_icon->Owner().IsActiveSelf());
}

void UnitDataDisplay::ShowTexts()
{
    Write(m_unitName, m_unit->LocalizedName());
    Write(m_description, LanguageManager::GetStringForKey("description." + m_unit->m_nameKey));
    Write(m_campaignLockedLabel, CampaignStage::CampaignLockedString(m_unit));
}

/// Also shows the stats, which grow with the level.
void UnitDataDisplay::ShowLevel()
{
    if (m_levelDisplay)
        m_levelDisplay->UpdateWithUnit(m_unit, m_levelPrefix);
    if (!m_unit)
        return;
    Write(m_levelLabel, LevelDisplay::LevelText(m_unit, m_levelPrefix));
    SetAttributeLabel(m_lifeLabel, "hp", m_unit->m_categoryHp);
    SetAttributeLabel(m_damageCloseLabel, "damage.close", m_unit->m_categoryCloseDamage);
    SetAttributeLabel(m_damageRangedLabel, "damage.range", m_unit->m_categoryRangedDamage);
    SetAttributeLabel(m_armorLabel, "armor", m_unit->m_categoryArmor);
}

void UnitDataDisplay::SetAttributeLabel(const Ref<Text>& p_label, std::string_view p_statName, SkillCategory p_category)
{
    if (!p_label || !m_unit)
        return;
    const int value = UnitData::ComputedVariableInt(UnitsBundleManager::GetUnitBundle(m_unit->m_nameKey, false), p_statName);
    p_label->m_text = Quorvel::Utils::GroupNumberSeparated(value);
    if (!m_unit->m_isHero)
        p_label->m_text = value == 0 ? "-" : p_label->m_text + " (" + CategoryText(p_category) + ")";
}

void UnitDataDisplay::ShowPrice()
{
    if (!m_price)
        return;
    const Price price = UnitContent::PriceForUnit(m_unit->m_nameKey);
    const int premium = price.Value(CurrencyType::Premium);
    // Picks the one amount to show: the premium one if it is at least 1, otherwise the first in
    // another currency. So 20 premium beside 500 of another currency shows 20, and 0 premium
    // beside 500 shows 500.
    const auto amount = std::ranges::find_if(price.m_values, [&](const Money& p_money)
                                             { return (p_money.m_currency == CurrencyType::Premium) == (premium >= 1); });
    const bool isShown = amount != price.m_values.end() && !IsLockedByCampaign(m_unit);
    if (const auto block = m_price->Owner().Parent())
        block->SetActive(isShown);
    if (!isShown)
        return;
    m_price->m_text = Quorvel::Utils::GroupNumberSeparated(amount->m_value);
    if (m_iconPremium)
        m_iconPremium->Owner().SetActive(premium >= 1);
    if (m_iconFreemium)
        m_iconFreemium->Owner().SetActive(premium < 1);
}

void UnitDataDisplay::ShowCampaignLock()
{
    const bool isLocked = IsLockedByCampaign(m_unit);
    Show(m_campaignLocked, isLocked);
    // Other components colour these pictures, too. So this one restores them only if it has made them grey.
    if (!isLocked && !_isGrey)
        return;
    // A locked unit greys the pictures and sets this; the next unlocked unit restores them and
    // clears it; a further unlocked one returns above and leaves the materials alone.
    _isGrey = isLocked;
    for (const auto& picture : {m_colorBackground, m_imagePortrait, m_imageFull})
        if (picture)
            picture->m_material = MaterialCollection::Get(isLocked ? "UI_Desaturate_dark" : "UI_Saturate");
}

void UnitDataDisplay::ShowNothing()
{
    Draw(m_imageFull, nullptr);
    Draw(m_imageIcon, m_noUnitIcon);
}

// --- Taps ---

void UnitDataDisplay::WatchPower()
{
    constexpr double kRest = 2;
    constexpr int kLongestFilm = 300; // seconds in the background before the session restarts
    const double now = Clock::Current().UnscaledTime();
    if (!m_unit || !m_unit->m_isHero || m_unit->m_power1.m_youtubeUrl.empty() || now < _watchPowerDisabledUntil)
        return;
    // A tap at second 10 blocks further ones until second 12.
    _watchPowerDisabledUntil = now + kRest;
    ScreenView::Log("Hero Video", {{GAKey::DimHero, m_unit->m_nameKey}});
    NotificationSystem::Publish(WatchHeroEvent{m_unit});
    // Set before the URL opens, because that can send the game to the background, where this
    // threshold counts.
    AutoLogout::m_thresholdBackgroundReboot = kLongestFilm;
    Quorvel::Utils::OpenURL(m_unit->m_power1.m_youtubeUrl);
}

void UnitDataDisplay::DisplayUnitInfo()
{
    if (m_unit)
        OpenPopup(m_unit->m_isHero ? Prefabs::PopupHeroInfo() : Prefabs::PopupTroopInfo(), m_unit, false);
}

void UnitDataDisplay::OpenPopup(const std::shared_ptr<SceneObject>& p_template, const std::shared_ptr<UnitData>& p_unit, bool p_hideVideo,
                                const std::function<void(const SceneObject&)>& p_fill)
{
    SceneObject* const popup = PopupSystem::CreatePopup(p_template);
    if (!popup)
        return;
    // A popup without a card is still filled by p_fill and shown.
    if (auto* const card = popup->GetComponent<UnitDataDisplay>())
        card->SetUnitData(p_unit, true, p_hideVideo);
    // Comes after SetUnitData, so that it can overwrite what the card has written, and before
    // ShowPopup, so that the player doesn't see the change.
    p_fill(*popup);
    PopupSystem::ShowPopup(popup, BlurMode::Normal, false, false);
}
