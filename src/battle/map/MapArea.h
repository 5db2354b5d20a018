#pragma once
// A piece of terrain, such as mud or a road. Its object lies on the layer "MapArea", carries the name of its MapAreaID as tag, and has a
// collider for the rays that look for the ground under a unit. After the tutorial, a tap on it in the plan editor explains its effect.
#include "engine/object/Component.h"
#include "world/MapAreaSetting.h"

class ElementInteraction;

class MapArea : public Component
{
public:
    Ref<ElementInteraction> m_interaction;        ///< its tap is bound to DisplayInfo
    std::shared_ptr<SceneObject> m_stepsTemplate; ///< what feet throw up here instead of mud; may be null

    void Start() override;

    /// Opens the popup at the finger. Does nothing where no unit can stand.
    void DisplayInfo();
    /// Closes the open popup, whichever piece it belongs to.
    static void CleanPopup();

    /// The setting of terrain objects with this tag; null when there is none.
    static const MapAreaSetting* FindSetting(std::string_view p_tag);

private:
    static inline Ref<SceneObject> _info;

    BOOST_DESCRIBE_CLASS(MapArea, (Component), (m_interaction, m_stepsTemplate, DisplayInfo), (), ())
};
