/*
 * Formats the version text once, at the start; an object without a Text is left alone.
 */
#include "session/BuildDisplay.h"

#include "engine/ui/text/Text.h"
#include "session/GlobalDataManager.h"

#include <fmt/format.h>

void BuildDisplay::Start()
{
    const GlobalData& data = GlobalDataManager::Data();
    if (Text* const text = GetComponent<Text>())
        text->m_text = fmt::format("v.{}({})", data.m_version, data.m_buildVersion);
}
