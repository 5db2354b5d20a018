/*
 * Writes a given text into the panel if m_info is set.
 */
#include "sequence/tutorial/InfoDisplay.h"

#include "engine/ui/text/Text.h"

void InfoDisplay::SetInfo(const std::string& p_text)
{
    if (m_info)
        m_info->m_text = p_text;
}
