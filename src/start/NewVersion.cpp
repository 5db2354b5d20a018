/*
 * Fills in the popup's text and keeps the address for the button; OpenUrl falls back to the
 * storePage setting if SetVersion got an empty address or never ran.
 */
#include "start/NewVersion.h"

#include "core/language/LanguageManager.h"
#include "core/util/DeviceUtils.h"
#include "engine/platform/Settings.h"
#include "engine/ui/text/Text.h"

using Quorvel::LanguageManager;

void NewVersion::SetVersion(const std::string& p_url)
{
    _url = p_url;
    if (m_text)
        m_text->m_text = LanguageManager::GetStringForKey("newversion.text",
                                                          {{"[APPSTORE]", LanguageManager::GetStringForKey("various.store.android")}});
}

void NewVersion::OpenUrl()
{
    Quorvel::Utils::OpenURL(_url.empty() ? Settings::Text("storePage") : _url);
}
