/*
 * Keeps the refill offer up to date. Every frame and every world map event lead to UpdateDisplay,
 * which works out the price from the remaining training time and stores it with the decision
 * whether to offer it. OnBuy and the confirmation popup use these stored values.
 */
#include "army/refill/RefillTroopButton.h"

#include "army/FillSquadSystem.h"
#include "army/UnitData.h"
#include "base/popup/PremiumShop.h"
#include "base/view/TimerDisplay.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/content/EconomyContent.h"
#include "world/map/OpenWorldmap.h"

#include <utility>

using namespace OptionalParts;

void RefillTroopButton::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
    // The callback tests its reference first, so it answers false once this component is gone.
    if (auto* const manager = GetComponent<UIManager>())
        manager->m_checkAppearanceMethod = [self = Ref(this)] { return self && self->_canRefill; };
}

void RefillTroopButton::UpdateDisplay()
{
    std::shared_ptr<UnitData> unit;
    const double time = FillSquadSystem::GetTimeToRefillSquads(unit);
    const int seconds = static_cast<int>(time);
    _premiumForRefill = EconomyContent::GetPremiumPriceForTime(seconds, seconds);

    // The exchange keeps the former answer for the comparison below. A price of 5 counts in the
    // attack army's editor or over the world map, but nowhere else; a price of 0 never does.
    const bool couldRefill = std::exchange(
        _canRefill, _premiumForRefill >= 1 && (Session::State() == UserState::EditingActive || OpenWorldmap::WorldmapDisplayed()));
    if (_canRefill)
    {
        if (unit)
            Draw(m_icon, unit->m_iconHead);
        Write(m_buttonPriceLabel, Quorvel::Utils::GroupNumberSeparated(_premiumForRefill));
        Write(m_time, TimerDisplay::StringForTime(time, true, false));
    }
    Show(m_button, _canRefill);
    // UIManager checks the condition itself only when something else changes on the screen.
    if (auto* const manager = GetComponent<UIManager>(); manager && couldRefill != _canRefill)
        manager->UpdateDisplay();
}

void RefillTroopButton::OnBuy()
{
    // Nothing is charged here. The payment follows in PopupRefillTroops::OnBuy.
    if (PremiumShop::EnsureBalance(_premiumForRefill))
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupRefillTroops"), BlurMode::Normal, false, false);
}
