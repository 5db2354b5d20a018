#pragma once
// A piece of terrain: mud, quicksand, leaves. Its object lies on the layer "MapArea", carries the name of its MapAreaID as
// tag, and has a collider for the rays that look for the ground under a unit. In the plan editor it can be tapped, and
// tells in a small popup what it does.
#include "engine/object/Component.h"
#include "world/MapAreaSetting.h"

class ElementInteraction;

class MapArea : public Component
{
public:
    Ref<ElementInteraction> m_interaction;        ///< its tap is bound to DisplayInfo
    std::shared_ptr<SceneObject> m_stepsTemplate; ///< what feet throw up here, where it isn't mud

    void Start() override;

    /// Where the finger is. Nothing where nobody can stand.
    void DisplayInfo();
    /// Ends the popup that is open, of whatever piece.
    static void CleanPopup();

    /// Of the terrain objects with this tag; null when there is none.
    static const MapAreaSetting* FindSetting(std::string_view p_tag);

private:
    static inline Ref<SceneObject> _info;

    BOOST_DESCRIBE_CLASS(MapArea, (Component), (m_interaction, m_stepsTemplate, DisplayInfo), (), ())
};
