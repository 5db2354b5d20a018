/*
 * Picks the selected record of the settings asset and completes it with the token from the
 * settings.
 */
#include "services/UpdateCheckConfiguration.h"

#include "engine/content/Assets.h"
#include "engine/platform/Settings.h"

namespace Quorvel::UpdateCheck
{
std::optional<Configuration> UpdateCheckConfiguration::GetConfiguration() const
{
    if (m_currentConfiguration < 0 || m_currentConfiguration >= static_cast<int>(m_configurations.size()))
        return std::nullopt;
    // Works on a copy, so that the token filled in below doesn't get into the loaded asset.
    Configuration record = m_configurations[static_cast<std::size_t>(m_currentConfiguration)];
    // A token in the record wins over the setting.
    if (record.API_TOKEN.empty())
        record.API_TOKEN = Settings::TryText("updateToken").value_or("");
    return record;
}

std::shared_ptr<UpdateCheckConfiguration> UpdateCheckConfiguration::Load()
{
    return Assets::Load<UpdateCheckConfiguration>("UpdateCheckConfiguration");
}
} // namespace Quorvel::UpdateCheck
