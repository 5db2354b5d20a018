#pragma once
// The selection of a hero's object on the map, of which there is at most one: selecting one unselects the others.
#include "core/event/NotificationSystem.h"
#include "presentation/input/ElementSelection.h"

class Renderer;

/// Published with the hero's object that is selected now; null when none is.
struct HeroObjectSelectionEvent
{
    Ref<SceneObject> m_sceneObject;
};

class HeroObjectSelection : public ElementSelection,
                            public Hears<HeroObjectSelection, HeroObjectSelectionEvent>
{
public:
    Ref<Renderer> m_meshSelection; ///< takes the colour of the hero's banner

    void Start() override;

    void Select();
    /// Unselects whichever hero's object is selected, unless KeepSelected was called. Claims the finger in both cases.
    void Unselect();
    /// The next Unselect keeps the selection.
    void KeepSelected() { _keepSelected = true; }
    void HandleEvent(const HeroObjectSelectionEvent& p_event);

private:
    bool _keepSelected = false;

    BOOST_DESCRIBE_CLASS(HeroObjectSelection, (ElementSelection), (m_meshSelection, Select, Unselect, KeepSelected), (), ())
};
