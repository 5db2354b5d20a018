/*
 * Fills an error popup with translated texts, and does nothing if no popup can be made.
 */
#include "start/account/LinkDeviceError.h"

#include "core/language/LanguageManager.h"
#include "start/ErrorDisplay.h"

void LinkDeviceError::Show(std::string_view p_key, bool p_withTitle)
{
    ErrorDisplay* const popup = ErrorDisplay::ShowErrorPopup(BlurMode::Normal, true);
    if (!popup)
        return;
    const std::string texts = "settings.linkdevice.";
    if (p_withTitle)
        popup->SetTitleString(Quorvel::LanguageManager::GetStringForKey(texts + "popTtl"));
    // For example, "hasExpired" is looked up as "settings.linkdevice.hasExpired".
    popup->SetErrorString(Quorvel::LanguageManager::GetStringForKey(texts + std::string(p_key)));
}
