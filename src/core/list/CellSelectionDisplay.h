#pragma once
// Marks a selected cell. Among all cells with m_singleSelection and the same identifier, even in several lists, only one object is
// selected at a time.
//
// The list that fills the cell sets m_object. The template binds Select to the cell's button. A CellSelectionEvent reports the selection.
#include "core/event/NotificationSystem.h"
#include "core/list/CellSelectionEvent.h"
#include "engine/object/Component.h"

#include <vector>

class CellSelectionDisplay : public Component,
                             public Hears<CellSelectionDisplay, CellSelectionEvent>
{
public:
    bool m_singleSelection = false;
    bool m_showSelection = true;
    std::string m_cellIdentifier;
    std::shared_ptr<Object> m_object;                 ///< what the cell shows
    std::vector<Ref<SceneObject>> m_selectionObjects; ///< shown while the cell is selected, if m_showSelection is set

    void Awake() override { NotificationSystem::Subscribe(this); }

    void Select(); ///< also publishes a CellSelectionEvent
    void Unselect() { SetSelected(false); }
    void SetSelected(bool p_selected);
    bool Selected() const { return _selected; }

    void HandleEvent(const CellSelectionEvent& p_event);

private:
    bool _selected = false;

    BOOST_DESCRIBE_CLASS(CellSelectionDisplay, (Component),
                         (m_singleSelection, m_showSelection, m_cellIdentifier, m_selectionObjects, Select, Unselect, SetSelected), (), ())
};
