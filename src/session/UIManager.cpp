/*
 * Works out whether the interface part should be visible and applies the answer to its objects.
 * Start subscribes to the events and applies a first answer, and each event leads back to
 * UpdateDisplay. Nothing is remembered between calls.
 */
#include "session/UIManager.h"

#include "presentation/popup/Popup.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"

void UIManager::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

bool UIManager::ShouldShow() const
{
    const UserState state = Session::State();
    const bool isWorldMap = OpenWorldmap::WorldmapDisplayed();
    const bool isPopup = PopupSystem::DisplayingPopup();

    if (m_onlyWorldMap)
        return isWorldMap && !m_neverWorldMap;

    bool show = m_ignoredUserState == UserState{} || HasAny(m_ignoredUserState, state);
    if (isPopup || isWorldMap)
        show = m_ignoreWorldMap && isWorldMap;
    // Replaces the result so far instead of narrowing it: a popup that doesn't hide this category
    // shows the part even where the state or the cover test said no.
    if (const Popup* const popup = PopupSystem::CurrentPopupComponent(); popup && m_category != MenuCategory::None)
        show = !HasAny(popup->m_hideMenuCategory, m_category);

    if (m_hideUntilTutorialState != TutorialState::Undefined)
        show = show && Session::UserCurrent()->TutoState() >= m_hideUntilTutorialState;
    if (m_checkAppearanceMethod)
        show = show && m_checkAppearanceMethod();
    if (HasAny(m_forceHideUserState, state))
        show = show && isWorldMap;
    // Comes last, so that no earlier rule can show the part over the world map.
    return show && !(m_neverWorldMap && isWorldMap);
}

void UIManager::UpdateDisplay()
{
    const bool show = ShouldShow() && !m_forceHide;
    if (m_ObjectToHide)
        m_ObjectToHide->SetActive(show);
    // A copy, in case an object that becomes active changes the list.
    for (const Ref<SceneObject>& object : std::vector(m_ObjectToHideList))
        if (object)
            object->SetActive(show);
}
