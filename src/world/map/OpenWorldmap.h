#pragma once
// Opens the world map over the camp or a plan, and closes it. Both scenes have one; the map exists only while it shows.
//
// The scene's main camera is off meanwhile: Camera::Main() is null then.
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"

class OpenWorldmap : public Component
{
public:
    std::shared_ptr<SceneObject> m_popupWorldmap; ///< the template of the map

    void Start() override;

    /// Bound to the button of the world map.
    void OpenWorldMap();

    /// Where no scene can show the map, the wish waits for one that can.
    static void DisplayWorldMap(bool p_display);
    static bool WorldmapDisplayed() { return _instance && _instance->_worldmap; }
    /// The next camp or plan scene opens with the world map on top.
    static bool ShouldDisplayWorldMap() { return _shouldDisplayWorldMap; }
    static void SetShouldDisplayWorldMap(bool p_display) { _shouldDisplayWorldMap = p_display; }

private:
    void Show();
    void Hide();
    /// A hero speaks up for the map once the campaign has come far enough.
    void PlayHint();

    static inline Ref<OpenWorldmap> _instance;
    static inline bool _shouldDisplayWorldMap = false;
    Ref<SceneObject> _worldmap;
    Ref<SceneObject> _cameraMain;

    BOOST_DESCRIBE_CLASS(OpenWorldmap, (Component), (m_popupWorldmap, OpenWorldMap), (), ())
};
