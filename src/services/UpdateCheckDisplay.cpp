/*
 * Fills in the offer once, at its start, and carries out its buttons; later changes of m_version
 * or m_mandatory have no effect on what is shown.
 */
#include "services/UpdateCheckDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/DeviceUtils.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "services/UpdateCheckConfiguration.h"

namespace Quorvel::UpdateCheck
{
void UpdateCheckDisplay::Start()
{
    // Without a version the text of the template stays as it is.
    if (m_message && !m_version.empty())
        m_message->m_text = LanguageManager::GetStringForKey("newversion.build", {{"[VERSION]", m_version}});
    if (m_optional)
        m_optional->SetActive(!m_mandatory);
}

void UpdateCheckDisplay::OnOpenAppURL()
{
    const auto configuration = UpdateCheckConfiguration::Load();
    // Without the asset or a selected record the button does nothing.
    if (const auto record = configuration ? configuration->GetConfiguration() : std::nullopt)
        Utils::OpenWebPage(configuration->m_page + record->APP_ID_ANDROID);
}

void UpdateCheckDisplay::Close()
{
    Destroy(&Owner());
}
} // namespace Quorvel::UpdateCheck
