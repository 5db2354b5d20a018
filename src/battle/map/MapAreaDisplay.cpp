/*
 * Writes a terrain setting into the popup's widgets. The name is a language key and gets
 * translated, while the effect is shown as written except for its percent signs.
 */
#include "battle/map/MapAreaDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/look/ColorPalette.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

#include <boost/algorithm/string/replace.hpp>

void MapAreaDisplay::Init(const MapAreaSetting& p_setting)
{
    if (m_image)
        m_image->m_sprite = p_setting.m_icon;
    if (m_title)
        m_title->m_text = Quorvel::LanguageManager::GetStringForKey(p_setting.m_name);
    if (m_effect)
    {
        // Each percent sign becomes the language's own form: if that is a space and a sign, "+20%"
        // turns into "+20 %".
        m_effect->m_text =
            boost::algorithm::replace_all_copy(p_setting.m_effect, "%", Quorvel::LanguageManager::GetStringForKey("common.percent"));
        m_effect->m_color = ColorPalette::Get(p_setting.m_colorKey);
    }
}
