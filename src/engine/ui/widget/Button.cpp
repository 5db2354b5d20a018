/*
 * Runs the button's callbacks if it can be used.
 */
#include "engine/ui/widget/Button.h"

void Button::Click()
{
    if (CanBeUsed())
        m_onClick.Run();
}
