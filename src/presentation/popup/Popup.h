#pragma once
// Belongs on the root object of each window over the game. PopupSystem stacks these windows.
//
// It listens for the back key from its first active frame on, so that the key press that opened it doesn't close it. Close destroys the
// object, but the code that called it runs on.
#include "core/event/NotificationSystem.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "presentation/popup/MenuCategory.h"

#include <utility>

/// Published in the frame in which the device's back key went down.
class BackButtonEvent
{
public:
    /// Call it before reacting to the key: true for the first caller only. Popups in the stack don't call it, because one press may
    /// close several.
    bool Take() const { return !std::exchange(_isTaken, true); }
    /// Whether Take was called already. Popups then ignore the key.
    bool IsTaken() const { return _isTaken; }

private:
    mutable bool _isTaken = false;
};

class Popup : public Component,
              public Hears<Popup, BackButtonEvent>
{
public:
    std::string m_name;                                  ///< code finds the popup in the stack by it
    bool m_enableZoom = false;                           ///< the map may be zoomed while this is on top; if false, the popup is blocking
    bool m_disableCancel = false;                        ///< locked: Close, CloseAll and the back key do nothing; set at each showing
    bool m_isPartOfWindow = false;                       ///< a card of a window, which shows it again: the back key only hides the card
    MenuCategory m_hideMenuCategory = MenuCategory::All; ///< hidden while this popup is on top

    Callbacks OnClose; ///< run once when the popup closes, but not for RemovePopup or when it is closed by its name

    void Start() override;

    /// Does nothing when the popup is locked.
    void Close();
    void ForceClose();
    /// Closes all popups that aren't locked. Does nothing when this one is locked.
    void CloseAll();
    /// Closes the popup after p_delay seconds, unless it is locked then. Covering it with another popup cancels this.
    void CloseAfterDelay(float p_delay);

    /// Called by PopupSystem. Runs OnClose, unless ForceClose does.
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
