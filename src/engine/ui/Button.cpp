/*
 * Runs the click action only while the button can be used.
 */
#include "engine/ui/Button.h"

void Button::Click()
{
    if (CanBeUsed())
        m_onClick.Run();
}
