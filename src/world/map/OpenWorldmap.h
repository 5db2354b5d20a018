#pragma once
// Opens and closes the world map above the camp or the plan editor. Both scenes have this component; the map exists only while it is shown.
//
// While the map is shown, the scene's main camera is off, so Camera::Main() is null.
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"

class OpenWorldmap : public Component
{
public:
    std::shared_ptr<SceneObject> m_popupWorldmap; ///< template

    void Start() override;

    /// Bound to the button of the world map.
    void OpenWorldMap();

    /// Opens or closes the map. In a scene that can't show it, true opens it with the next scene that can, and false does nothing.
    static void DisplayWorldMap(bool p_display);
    static bool WorldmapDisplayed() { return _instance && _instance->_worldmap; }
    /// Whether the next camp or plan scene has been told to open the world map.
    static bool ShouldDisplayWorldMap() { return _shouldDisplayWorldMap; }
    static void SetShouldDisplayWorldMap(bool p_display) { _shouldDisplayWorldMap = p_display; }

private:
    void Show();
    void Hide();
    /// Plays a hero's hint about the map, unless the player has seen it, the map is open, or the campaign is too early or complete.
    void PlayHint();

    static inline Ref<OpenWorldmap> _instance;
    static inline bool _shouldDisplayWorldMap = false;
    Ref<SceneObject> _worldmap;
    Ref<SceneObject> _cameraMain;

    BOOST_DESCRIBE_CLASS(OpenWorldmap, (Component), (m_popupWorldmap, OpenWorldMap), (), ())
};
