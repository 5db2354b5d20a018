#pragma once
// Moves and zooms the world map, and opens the popups beside its markers, one at a time.
//
// The ScrollView on the same object drags the map; this component zooms it and glides to places. A popup moves with the map, but keeps its
// size and stays on the screen. When no map is shown, the static functions open and move nothing.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/Popup.h"

#include <glm/vec2.hpp>
#include <memory>
#include <string>

class Canvas;
class IBattle;
class LeagueEntry;
class Outpost;
class ScrollView;

class WorldMapPopup : public Component,
                      public IPointerDown,
                      public IPointerUp,
                      public IPointerDrag,
                      public Hears<WorldMapPopup, WorldMapDismissPopupEvent, BackButtonEvent>
{
public:
    Ref<RectTransform> m_map;
    Ref<Canvas> m_canvas;
    std::shared_ptr<SceneObject> m_confirmBattle, m_confirmOpenOutpost, m_shieldInfo, m_leagueEntryDetails; ///< templates of the popups
    Ref<RectTransform> m_refillContainer; ///< place of the offer to refill the troops; may be absent
    Ref<RectTransform> m_popupRoot;       ///< parent of the popups, on the map

    void Awake() override;
    void Update() override;
    void LateUpdate() override;

    void HandleEvent(const WorldMapDismissPopupEvent&) { ClosePopup(); }
    void HandleEvent(const BackButtonEvent& p_event);
    void OnPointerDown(const PointerEvent& p_event) override;
    void OnDrag(const PointerEvent& p_event) override;
    void OnPointerUp(const PointerEvent& p_event) override;

    // Buttons in content can call CloseAll and StopTransition.
    void CloseAll();
    void StopTransition() { _transition = false; }
    /// Zooms one step with the fingers or the wheel, unless a popup other than the chat is on top.
    void Zoom();

    /// The target whose battle popup is open; null when there is none.
    static std::shared_ptr<IBattle> BattleToConfirm() { return _instance ? _instance->_battle : nullptr; }
    static bool IsPoiPopupOpen() { return _instance && _instance->_popup; }
    /// Whether this point of the screen lies in the popup beside a marker.
    static bool IsPoiPopupAt(const glm::vec2& p_point) { return _instance && _instance->IsInPopup(p_point); }
    /// Closes the popup beside a marker and the one of the daily mission, if they are open.
    static void ClosePoiPopup();
    /// Glides towards a point of the map, to bring it to the middle of the screen. p_destination is the point's anchored position, negated.
    static void AnimatePosition(const glm::vec2& p_destination);
    /// Ends the glide if this anchored position of the map is its target.
    static void StopGlideTo(const glm::vec2& p_place);
    static bool IsGliding() { return _instance && _instance->_transition; }
    /// Whether a finger or the mouse presses on the screen. The map doesn't glide then.
    static bool IsHeld();
    /// Whether the player has dragged or zoomed the map since it opened, or opened a marker's popup.
    static bool WasMoved() { return _instance && _instance->_wasMoved; }

    // Each closes the open popup first. p_offset: units between the marker's slot and the popup above it.
    static void OpenConfirmBattle(SceneObject& p_marker, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle, int p_offset,
                                  bool p_canAttack);
    static void OpenConfirmOutpost(SceneObject& p_marker, const std::shared_ptr<Outpost>& p_outpost, int p_offset);
    static void OpenShieldInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<Outpost>& p_outpost);
    /// Opens the card of a player of the league.
    static void OpenPlayerInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<LeagueEntry>& p_entry);

private:
    /// Closes the open popup and creates another. Returns null when the template or the map is missing.
    static SceneObject* OpenPopup(const std::shared_ptr<SceneObject>& p_template);
    void Place(SceneObject& p_marker, int p_offset);
    void StandAlone();
    void ClosePopup();
    void ShowRefill() const;
    /// Keeps the popup's size while the map zooms, and keeps it on the screen.
    void HoldPopup() const;
    /// Whether this point of the screen lies in the popup.
    bool IsInPopup(const glm::vec2& p_point) const;
    void FollowFingers();
    void ScaleMap();
    void Glide();
    glm::vec2 ToMap(const glm::vec2& p_screenPoint) const;

    static inline Ref<WorldMapPopup> _instance;
    Ref<SceneObject> _popup;
    glm::vec2 _popupPlace{0}; ///< in the space of m_popupRoot
    std::shared_ptr<IBattle> _battle;
    Ref<ScrollView> _scroll;
    bool _drag = false; ///< whether the pointer was dragged since the last press
    bool _wasMoved = false;
    bool _transition = false;
    glm::vec2 _transitionPosition{0};
    glm::vec2 _transitionFrom{0}; ///< where the last step of the transition began
    float _scaleCurrent = 1;      ///< target of the zoom
    glm::vec2 _mouseScreenPos{0}; ///< point of the screen that stays in place while zooming
    glm::vec2 _posOrigin{0};      ///< point of the map at _mouseScreenPos
    float _prevTouchDeltaMag = 0; ///< pixels between the two fingers at the last step; 0 before the first one

    BOOST_DESCRIBE_CLASS(WorldMapPopup, (Component),
                         (m_map, m_canvas, m_confirmBattle, m_confirmOpenOutpost, m_shieldInfo, m_leagueEntryDetails, m_refillContainer,
                          m_popupRoot, CloseAll, StopTransition),
                         (), ())
};
