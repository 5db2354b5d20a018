#pragma once
// The base of every window over the game; the PopupSystem stacks them. It sits on the root object of its template.
//
// It listens for the back key from its first active frame on, so that the key press that opened it doesn't close it.
// Closing destroys the object, yet the code that called it runs on.
#include "core/event/NotificationSystem.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "presentation/popup/MenuCategory.h"

#include <utility>

/// Published in the frame in which the device's back key went down.
class BackButtonEvent
{
public:
    /// Call it before reacting to the key: true for the first caller only, so that one press closes one thing.
    bool Take() const { return !std::exchange(_isTaken, true); }
    /// Whether a window or card has reacted to the key already.
    bool IsTaken() const { return _isTaken; }

private:
    mutable bool _isTaken = false;
};

class Popup : public Component,
              public Hears<Popup, BackButtonEvent>
{
public:
    std::string m_name;                                  ///< by which code finds it in the stack
    bool m_enableZoom = false;                           ///< the map may be zoomed while this popup is open
    bool m_disableCancel = false;                        ///< only ForceClose closes it; set anew by every show
    bool m_isPartOfWindow = false;                       ///< a card in a window that shows it again: the back key only hides it
    MenuCategory m_hideMenuCategory = MenuCategory::All; ///< hidden while this popup is on top

    Callbacks OnClose; ///< run once for each time it was shown and closed; not when it is removed by its name

    void Start() override;

    /// Unless it is locked.
    void Close();
    void ForceClose();
    /// Closes all, unless this one is locked.
    void CloseAll();
    /// After so many seconds, unless it is locked then. Being covered by another popup ends the wait for good.
    void CloseAfterDelay(float p_delay);

    /// Told by the stack that this popup has left it.
    void OnPopupClose();
    void HandleEvent(const BackButtonEvent& p_event);

private:
    friend class PopupSystem;
    void RunCloseAction();
    Routine WaitAndClose(float p_delay);
    bool CloseCard();

    bool _isClosing = false;

    BOOST_DESCRIBE_CLASS(Popup, (Component),
                         (m_name, m_enableZoom, m_disableCancel, m_isPartOfWindow, m_hideMenuCategory, Close, ForceClose, CloseAll,
                          CloseAfterDelay, OnPopupClose),
                         (), ())
};
