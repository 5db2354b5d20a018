#pragma once
// Shows or hides a part of the interface, depending on the client's mode, the popup on top, the world map and the tutorial.
//
// Decides again when a popup, the world map or the tutorial changes, even while its own object is hidden. Owners may add a condition, and
// call UpdateDisplay when it changes.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/MenuCategory.h"
#include "presentation/popup/PopupSystem.h"
#include "session/UserState.h"

#include <functional>
#include <vector>

class UIManager : public Component,
                  public Hears<UIManager, TutorialStateUpdateEvent, WorldmapDisplayEvent, PopupDisplayedEvent>
{
public:
    using CheckAppearance = std::function<bool()>;

    Ref<SceneObject> m_ObjectToHide;
    std::vector<Ref<SceneObject>> m_ObjectToHideList;
    UserState m_ignoredUserState{};   ///< shown in these states, unless something covers the scene; 0 for all states
    UserState m_forceHideUserState{}; ///< in these states, shown only over the world map
    TutorialState m_hideUntilTutorialState = TutorialState::Undefined;
    MenuCategory m_category = MenuCategory::None; ///< popups choose the categories that they hide
    bool m_ignoreWorldMap = false;                ///< also shown over the world map
    bool m_onlyWorldMap = false; ///< shown only while the world map is; popups, tutorial and m_checkAppearanceMethod don't count
    bool m_neverWorldMap = false;
    CheckAppearance m_checkAppearanceMethod; ///< an additional condition, set by code
    bool m_forceHide = false;

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const WorldmapDisplayEvent&) { UpdateDisplay(); }
    void HandleEvent(const PopupDisplayedEvent&) { UpdateDisplay(); }

    void UpdateDisplay();

private:
    bool ShouldShow() const;

    BOOST_DESCRIBE_CLASS(UIManager, (Component),
                         (m_ObjectToHide, m_ObjectToHideList, m_ignoredUserState, m_forceHideUserState, m_hideUntilTutorialState,
                          m_category, m_ignoreWorldMap, m_onlyWorldMap, m_neverWorldMap, m_forceHide, UpdateDisplay),
                         (), ())
};
