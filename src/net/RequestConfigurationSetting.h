#pragma once
// The catalogue of requests to the game server: assets/data/Request Setting.json holds the configuration, assets/texts/Request Setting.xml
// the requests. A request that isn't in the catalogue is never sent.
#include "engine/object/Asset.h"

#include <boost/describe/enum.hpp>
#include <string>
#include <string_view>
#include <vector>

enum class RequestMethod
{
    GET = 0,
    POST = 1,
    PUT = 2,
    DELETE = 3
};
BOOST_DESCRIBE_ENUM(RequestMethod, GET, POST, PUT, DELETE)

/// One request of the catalogue.
struct RequestEvent
{
    std::string m_name;
    std::string m_path; ///< end of the request's address, without a leading slash
    RequestMethod m_method = RequestMethod::GET;
    std::string m_comments;

    BOOST_DESCRIBE_CLASS(RequestEvent, (), (m_name, m_path, m_method, m_comments), (), ())
};

namespace Quorvel
{
/// A version of the server's interface, and the parsers for its replies.
struct RequestConfiguration
{
    std::string m_settingName;
    std::string m_parsing; ///< the parser classes that take part, separated by commas
    int m_apiVersion = 1;

    BOOST_DESCRIBE_CLASS(RequestConfiguration, (), (m_settingName, m_parsing, m_apiVersion), (), ())
};

class RequestConfigurationSetting : public DataAsset
{
public:
    int m_index = 0; ///< for tools; the game does not read it
    RequestConfiguration m_currentrequestConfiguration;
    std::vector<RequestConfiguration> m_listRequestConfiguration; ///< for tools: the configurations to choose from
    std::vector<RequestEvent> m_listRequestEvent;                 ///< sorted by path

    /// Null when the name is not in the catalogue.
    const RequestEvent* Find(std::string_view p_name) const;

    /// Reads the requests of a catalogue text. They replace those of the same name. Logs and skips damaged entries; a damaged text changes
    /// nothing.
    void ImportXML(const std::string& p_text);

private:
    BOOST_DESCRIBE_CLASS(RequestConfigurationSetting, (DataAsset),
                         (m_index, m_currentrequestConfiguration, m_listRequestConfiguration, m_listRequestEvent), (), ())
};
} // namespace Quorvel
