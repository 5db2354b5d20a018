/*
 * Updates all tabs and panels from the selected index and the hide flag.
 */
#include "core/list/TabManager.h"

#include "core/widget/ButtonSpriteHelper.h"

void TabManager::SelectPanel(int p_index)
{
    _indexSelected = p_index;
    // Choosing a tab shows its panel even after HideCurrentPanel(true).
    _hideCurrentPanel = false;
    UpdatePanel();
}

void TabManager::HideCurrentPanel(bool p_hide)
{
    _hideCurrentPanel = p_hide;
    UpdatePanel();
}

void TabManager::UpdatePanel()
{
    for (std::size_t i = 0; i < m_buttons.size(); ++i)
    {
        // An index without a tab, such as -1, enables every tab and hides their panels.
        const bool selected = static_cast<int>(i) == _indexSelected;
        if (m_buttons[i])
            m_buttons[i]->SetButtonEnabled(!selected);
        if (i < m_panels.size() && m_panels[i])
            m_panels[i]->SetActive(selected && !_hideCurrentPanel);
    }
}
