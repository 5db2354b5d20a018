#pragma once
// The settings of the check for newer builds: the asset "UpdateCheckConfiguration". The check is off while no record is selected.
#include "engine/object/Asset.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::UpdateCheck
{
/// The game's ids at the service.
struct Configuration
{
    std::string m_name;
    std::string APP_ID_IOS;
    std::string APP_ID_ANDROID;
    std::string APP_ID_OSX;
    std::string APP_ID_WIN;
    std::string API_TOKEN; ///< secret: left empty, so that the setting "updateToken" is used

    const std::string& APP_ID() const { return APP_ID_ANDROID; }

    BOOST_DESCRIBE_CLASS(Configuration, (), (m_name, APP_ID_IOS, APP_ID_ANDROID, APP_ID_OSX, APP_ID_WIN, API_TOKEN), (), ())
};

class UpdateCheckConfiguration : public DataAsset
{
public:
    std::vector<Configuration> m_configurations;
    int m_currentConfiguration = -1; ///< index of the selected record; the check is off when there is none
    std::string m_service;           ///< address of the service's interface, without a final slash
    std::string m_tokenHeader;       ///< name of the HTTP header for the token
    std::string m_page;              ///< address of the game's page, without the id at its end

    std::optional<Configuration> GetConfiguration() const;
    static std::shared_ptr<UpdateCheckConfiguration> Load();

private:
    BOOST_DESCRIBE_CLASS(UpdateCheckConfiguration, (DataAsset),
                         (m_configurations, m_currentConfiguration, m_service, m_tokenHeader, m_page), (), ())
};
} // namespace Quorvel::UpdateCheck
