/*
 * Fills the panel of a power from a PowerInfo. An empty description key hides that description's
 * root, and a missing sprite hides the picture. The panel keeps the PowerInfo, from which
 * PowerPopup fills a second, larger panel.
 */
#include "army/card/PowerInfoDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/SceneObject.h"
#include "presentation/popup/PopupSystem.h"

using namespace OptionalParts;

namespace
{
std::string Localized(const std::string& p_key)
{
    return p_key.empty() ? "" : Quorvel::LanguageManager::GetStringForKey(p_key);
}

void ShowIcon(const Ref<Image>& p_image, const std::shared_ptr<Sprite>& p_icon)
{
    if (!p_image)
        return;
    p_image->m_sprite = p_icon;
    p_image->Owner().SetActive(p_icon != nullptr);
}
} // namespace

void PowerInfoDisplay::SetPowerInfo(const std::shared_ptr<PowerInfo>& p_power)
{
    // Stored even when null, so that a tap on PowerPopup then opens nothing.
    m_powerInfo = p_power;
    if (!p_power)
        return;
    const PowerInfo& power = *p_power;
    ShowIcon(m_icon, power.m_icon);
    ShowIcon(m_icon2, power.m_icon);
    Write(m_name, Localized(power.m_nameKey));
    Write(m_descriptionBattle, Localized(power.m_descriptionBattleKey));
    Show(m_descriptionBattleRoot, !power.m_descriptionBattleKey.empty());
    Write(m_descriptionPlan, Localized(power.m_descriptionPlanKey));
    Show(m_descriptionPlanRoot, !power.m_descriptionPlanKey.empty());
    // With a battle text but no plan text, both icons are disabled, the battle icon included.
    for (const auto& icon : {m_iconBattle, m_iconPlan})
        if (icon)
            icon->SetEnabled(!power.m_descriptionBattleKey.empty() && !power.m_descriptionPlanKey.empty());
    Write(m_loading, Localized(power.m_loadingBattleKey));
}

void PowerPopup::Display()
{
    // The panel must sit on the same object as this component.
    const auto* const panel = Owner().GetComponent<PowerInfoDisplay>();
    if (!panel || !panel->m_powerInfo)
        return;
    const SceneObject* const popup = PopupSystem::CreatePopup(m_popup);
    if (auto* const larger = popup ? popup->GetComponent<PowerInfoDisplay>() : nullptr)
        larger->SetPowerInfo(panel->m_powerInfo);
}
