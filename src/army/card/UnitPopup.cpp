#include "army/card/UnitPopup.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "engine/object/World.h"
#include "engine/platform/WebAnalytics.h"
#include "presentation/popup/PopupSystem.h"
#include "services/GAKey.h"
#include "session/Session.h"

void UnitPopup::Display()
{
    const auto* const card = Owner().GetComponent<UnitDataDisplay>();
    if (!card || !card->m_unit || !m_popup || Session::UserCurrent()->TutoState() != TutorialState::Done)
        return;
    SceneObject& popup = Instantiate(*m_popup);
    if (auto* const larger = popup.GetComponent<UnitDataDisplay>())
    {
        WebAnalytics::LogScreen("Hero Details", {{GAKey::kUnit, card->m_unit->m_nameKey}});
        larger->SetUnitData(card->m_unit, true, false);
    }
    PopupSystem::ShowPopup(&popup, BlurMode::Normal, false, false);
}
