#pragma once
// Selects the token of a hero's skill on the map, and unselects the others.
#include "core/event/NotificationSystem.h"
#include "presentation/input/ElementSelection.h"

class Renderer;

/// Published with the token that is selected now; null when none is.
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
    /// Unselects whichever token is selected, unless KeepSelected was called. Claims the present event in both cases.
    void Unselect();
    /// Makes the next Unselect leave the token selected. Has no effect when another token is selected before that.
    void KeepSelected() { _keepSelected = true; }
    void HandleEvent(const HeroObjectSelectionEvent& p_event);

private:
    bool _keepSelected = false;

    BOOST_DESCRIBE_CLASS(HeroObjectSelection, (ElementSelection), (m_meshSelection, Select, Unselect, KeepSelected), (), ())
};
