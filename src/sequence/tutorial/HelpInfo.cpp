/*
 * Places the help message on start and again at each PopupDisplayedEvent: 34 units above its
 * parent's lower edge while a popup is displayed, otherwise 104 below the upper edge.
 */
#include "sequence/tutorial/HelpInfo.h"

#include "engine/ui/RectTransform.h"
#include "events/TutorialEvents.h"

void HelpInfo::Start()
{
    NotificationSystem::Subscribe(this);
    Place();
}

void HelpInfo::Place() const
{
    constexpr float kBelowTheBalances = 104, kAboveTheEdge = 34;
    if (!m_message)
        return;
    const bool isLow = PopupSystem::DisplayingPopup();
    const glm::vec2 side(0.5f, isLow ? 0 : 1);
    m_message->SetAnchors(side, side);
    m_message->SetAnchoredPosition({0, isLow ? kAboveTheEdge : -kBelowTheBalances});
}

void HelpInfo::OnDestroy()
{
    NotificationSystem::Publish(HelpInfoClosedEvent());
}
