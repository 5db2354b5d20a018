#include "presentation/popup/Popup.h"

#include "engine/input/Input.h"
#include "engine/object/Life.h"
#include "engine/object/World.h"
#include "presentation/popup/PopupSystem.h"

void Popup::Start()
{
    NotificationSystem::Subscribe(this);
}

void Popup::Close()
{
    if (!m_disableCancel)
        ForceClose();
}

void Popup::ForceClose()
{
    const bool isFirst = !_isClosing;
    _isClosing = true;
    Life::Guard(*this, "the end of a popup", [&] { PopupSystem::ClosePopup(Owner()); });
    if (isFirst)
        RunCloseAction();
    Destroy(&Owner());
}

/// The popup must close even when its action fails.
void Popup::RunCloseAction()
{
    Life::Guard(*this, "OnClose", [&] { OnClose.Run(); });
}

void Popup::OnPopupClose()
{
    if (_isClosing)
        return;
    _isClosing = true;
    RunCloseAction();
}

void Popup::CloseAll()
{
    if (m_disableCancel)
        return;
    PopupSystem::CloseAllPopups();
    ForceClose();
}

void Popup::CloseAfterDelay(float p_delay)
{
    StartRoutine(WaitAndClose(p_delay));
}

Routine Popup::WaitAndClose(float p_delay)
{
    co_await Seconds(p_delay);
    Close();
}

void Popup::HandleEvent(const BackButtonEvent& p_event)
{
    // A popup that is closed and kept for later still receives the event.
    if (_isClosing || p_event.IsTaken() || !Input::KeyDown(Key::Escape))
        return;
    if (PopupSystem::PopupInStack(*this))
        Close();
    else if (CloseCard())
        p_event.Take();
}

/// Closes a card that isn't in the stack, or only hides it when it is part of a window. False when it is locked or inactive.
bool Popup::CloseCard()
{
    if (m_disableCancel || !Owner().IsActive())
        return false;
    if (m_isPartOfWindow)
        Owner().SetActive(false);
    else
        ForceClose();
    return true;
}
