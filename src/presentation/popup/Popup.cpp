#include "presentation/popup/Popup.h"

#include "engine/input/Input.h"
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
    PopupSystem::ClosePopup(Owner());
    if (isFirst)
        OnClose.Run();
    Destroy(&Owner());
}

void Popup::OnPopupClose()
{
    if (_isClosing)
        return;
    _isClosing = true;
    OnClose.Run();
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

void Popup::HandleEvent(const BackButtonEvent&)
{
    if (Input::KeyDown(Key::Escape))
        Close();
}
