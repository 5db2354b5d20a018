#pragma once
// The stack of windows over the game. Only the top one is active; the others wait below it, switched off.
//
// Anything may open or close popups while it is told of a change, inside the running operation. The stack outlives scene
// changes; popups that were destroyed with their scene drop out of it. Receivers of the messages "OnPopupFocus",
// "OnPopupLoseFocus" and "OnPopupClose" are described operations without parameters on the popup's object.
//
// How a popup goes:      | when locked | close action | blur                 | its object
// -----------------------|-------------|--------------|----------------------|-------------------------------------
// Popup::Close, back key | stays       | runs         | of the next one      | destroyed
// Popup::ForceClose      | goes        | runs         | of the next one      | destroyed
// ClosePopup(notify)     | goes        | runs         | of the next one      | destroyed; after AddPopup switched off
// ClosePopup(object)     | goes        | runs         | of the next one      | destroyed; after AddPopup switched off
// CloseAllPopups         | stays       | runs         | of the next one      | destroyed; after AddPopup switched off
// ClosePopup(name)       | goes        | doesn't run  | stays as it is       | destroyed
// RemovePopup            | goes        | doesn't run  | stays as it is       | left alone
//
// The blur changes only when the popup on top goes.
#include "presentation/camera/BlurMode.h"

#include <concepts>
#include <memory>
#include <string_view>

class Popup;
class SceneObject;

/// Published after every change of the stack.
struct PopupDisplayedEvent
{
};

class PopupSystem
{
public:
    // --- Opening ---
    // Mind the last two flags: CreateAndShowPopup takes the lock first, ShowPopup the closing of all others.
    /// A new popup from the template, destroyed when it closes. Null when there is no template.
    static SceneObject* CreateAndShowPopup(const std::shared_ptr<SceneObject>& p_template, BlurMode p_blur, bool p_disableCancel,
                                           bool p_closeAll);
    static void ShowPopup(SceneObject* p_object, BlurMode p_blur, bool p_closeAll, bool p_disableCancel);
    /// An object that can be shown again.
    static void AddPopup(SceneObject& p_object, BlurMode p_blur);

    // --- Closing ---
    /// The top one, whoever asks.
    static void ClosePopup(std::same_as<bool> auto p_notify) { CloseTop(p_notify); }
    /// This one, wherever it lies. Nothing when it isn't stacked.
    static void ClosePopup(SceneObject& p_object);
    /// The lowest one of this name.
    static void ClosePopup(std::string_view p_name);
    /// What is locked stays: the player has to answer it, and what he needs to go on may stand there alone.
    static void CloseAllPopups();
    static void RemovePopup(SceneObject* p_object);

    // --- Asking ---
    static SceneObject* Popup(std::string_view p_name);
    static bool PopupInStack(const ::Popup& p_popup);
    static bool PopupInStack(std::string_view p_name) { return Popup(p_name) != nullptr; }
    /// Whether the top one has this name.
    static bool PopupDisplayed(std::string_view p_name);
    static bool DisplayingPopup();
    /// Whether one of them forbids zooming the map.
    static bool DisplayingBlockingPopup();
    static SceneObject* CurrentPopup();
    static ::Popup* CurrentPopupComponent();
    /// The top one as it is, null when it was destroyed.
    static SceneObject* LastPopup();
    /// What the top one wants behind it.
    static BlurMode Blur();

private:
    static void CloseTop(bool p_notify);
    static void CloseAt(std::size_t p_place);
    static void CleanStack();
    static void UpdatePopupDisplayed();
    static void Dismiss(SceneObject& p_object);
};
