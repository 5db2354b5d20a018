#pragma once
// The stack of windows over the game. Only the top one is active; the others wait below it, switched off.
//
// Code that is called during a change of the stack may open or close popups itself. The stack outlives scene changes; popups that
// were destroyed with their scene drop out of it. PopupSystem calls "OnPopupFocus", "OnPopupLoseFocus" and "OnPopupClose" on all components
// of the popup's object that describe such an operation without parameters.
//
// How a popup leaves:    | when locked | close action | blur                 | its object
// -----------------------|-------------|--------------|----------------------|-------------------------------------
// Popup::Close, back key | stays       | runs         | of the next one      | destroyed
// Popup::ForceClose      | leaves      | runs         | of the next one      | destroyed
// ClosePopup(notify)     | leaves      | runs         | of the next one      | destroyed; after AddPopup switched off
// ClosePopup(object)     | leaves      | runs         | of the next one      | destroyed; after AddPopup switched off
// CloseAllPopups         | stays       | runs         | of the next one      | destroyed; after AddPopup switched off
// ClosePopup(name)       | leaves      | doesn't run  | stays as it is       | destroyed
// RemovePopup            | leaves      | doesn't run  | stays as it is       | left alone
//
// Closing a popup that is covered by another one doesn't change the blur.
#include "presentation/camera/BlurMode.h"

#include <concepts>
#include <memory>
#include <string_view>

class Popup;
class SceneObject;

/// Published after a popup was shown or closed, at times also without a change, but not by RemovePopup and ClosePopup(false).
struct PopupDisplayedEvent
{
};

class PopupSystem
{
public:
    // --- Opening ---
    // The last two flags differ in order: CreateAndShowPopup takes p_disableCancel first, ShowPopup p_closeAll.
    /// A new popup from the template, which ShowPopup can show once it is filled. Null when there is no template or a part of it is
    /// missing: an incomplete popup may lack the button that closes it.
    static SceneObject* CreatePopup(const std::shared_ptr<SceneObject>& p_template);
    /// Creates and shows a popup that is destroyed when it closes. Null as in CreatePopup.
    static SceneObject* CreateAndShowPopup(const std::shared_ptr<SceneObject>& p_template, BlurMode p_blur, bool p_disableCancel,
                                           bool p_closeAll);
    static void ShowPopup(SceneObject* p_object, BlurMode p_blur, bool p_closeAll, bool p_disableCancel);
    /// Shows an object that can be shown again: some ways of closing it only switch it off, see above.
    static void AddPopup(SceneObject& p_object, BlurMode p_blur);

    // --- Closing ---
    /// Closes the popup on top, whichever it is.
    static void ClosePopup(std::same_as<bool> auto p_notify) { CloseTop(p_notify); }
    /// Closes this popup, wherever it lies in the stack. Does nothing when it isn't there.
    static void ClosePopup(SceneObject& p_object);
    /// Closes the lowest popup of this name.
    static void ClosePopup(std::string_view p_name);
    /// Locked popups stay: the player has to answer them, and may be unable to go on without them.
    static void CloseAllPopups();
    static void RemovePopup(SceneObject* p_object);

    // --- Asking ---
    static SceneObject* Popup(std::string_view p_name);
    static bool PopupInStack(const ::Popup& p_popup);
    static bool PopupInStack(std::string_view p_name) { return Popup(p_name) != nullptr; }
    /// Whether the popup on top has this name.
    static bool PopupDisplayed(std::string_view p_name);
    static bool DisplayingPopup();
    /// Whether any open popup is without m_enableZoom, even below others.
    static bool DisplayingBlockingPopup();
    static SceneObject* CurrentPopup();
    static ::Popup* CurrentPopupComponent();
    /// The popup on top; null also when it was destroyed while others lie below it.
    static SceneObject* LastPopup();
    /// The blur behind the popup on top.
    static BlurMode Blur();

private:
    static void CloseTop(bool p_notify);
    static void CloseAt(std::size_t p_place);
    static void CleanStack();
    static void UpdatePopupDisplayed();
    static void Dismiss(SceneObject& p_object);
};
