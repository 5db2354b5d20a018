#pragma once
// A row of tabs and their panels: shows the selected panel and disables its tab. Both lists have the same order; a missing entry is null.
// Content or code calls SelectPanel with the tab's index. Before the first call, everything stays as in the template.
#include "engine/object/Component.h"

#include <vector>

class ButtonSpriteHelper;

class TabManager : public Component
{
public:
    std::vector<Ref<ButtonSpriteHelper>> m_buttons;
    std::vector<Ref<SceneObject>> m_panels;

    void SelectPanel(int p_index);
    /// Hides or shows the selected panel; its tab stays selected.
    void HideCurrentPanel(bool p_hide);
    void UpdatePanel();

private:
    int _indexSelected = 0;
    bool _hideCurrentPanel = false;

    BOOST_DESCRIBE_CLASS(TabManager, (Component), (m_buttons, m_panels, SelectPanel, HideCurrentPanel, UpdatePanel), (), ())
};
