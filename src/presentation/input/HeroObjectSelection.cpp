/*
 * Tokens agree on the selection through a published event: each shows itself as selected if the
 * event names its object, and as unselected otherwise.
 */
#include "presentation/input/HeroObjectSelection.h"

#include "presentation/input/InputSystem.h"

void HeroObjectSelection::Start()
{
    NotificationSystem::Subscribe(this);
}

void HeroObjectSelection::Select()
{
    NotificationSystem::Publish(HeroObjectSelectionEvent{Owner()});
    ElementSelection::Select();
}

void HeroObjectSelection::Unselect()
{
    if (!_keepSelected)
    {
        // An event without an object matches no token, so all are unselected.
        NotificationSystem::Publish(HeroObjectSelectionEvent{});
        ElementSelection::Unselect();
    }
    InputSystem::Claim();
    _keepSelected = false;
}

void HeroObjectSelection::HandleEvent(const HeroObjectSelectionEvent& p_event)
{
    if (p_event.m_sceneObject == &Owner())
        return ElementSelection::Select();
    // Calls the base version, because this class's own Unselect would publish another event.
    ElementSelection::Unselect();
    _keepSelected = false;
}
