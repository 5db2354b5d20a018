#pragma once
// A row of tabs and their panels: shows the selected panel and switches its tab off. Both lists go together, tab by tab; the
// tabs' buttons call SelectPanel with their number. Until then everything stays as the template has it.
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
