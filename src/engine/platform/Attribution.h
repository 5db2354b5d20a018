#pragma once
// The attribution service: from a few tracked events it learns which advertisement has brought a player.
#include "engine/platform/OutsideService.h"

#include <map>
#include <memory>
#include <string>

struct AttributionEvent
{
    std::string m_name;  ///< only for the journal (ServiceCalls.h); the service identifies the event by its token
    std::string m_token; ///< never log it
    std::map<std::string, std::string> m_callbackParameters;
    double m_revenue = 0;
    std::string m_currencyCode; ///< empty without revenue
};

class Attribution : public OutsideService<Attribution>
{
public:
    virtual ~Attribution() = default;

    /// May be called again, for instance for another game server.
    virtual void Start(const std::string& p_environment) = 0;
    /// A disabled service drops all events.
    virtual void SetEnabled(bool p_enabled) = 0;
    virtual void TrackEvent(const AttributionEvent& p_event) = 0;

    static std::shared_ptr<Attribution> MakeOwn();
};

/// Stands in for the service: only notes the calls in the journal.
class LocalAttribution : public Attribution
{
public:
    void Start(const std::string& p_environment) override;
    void SetEnabled(bool p_enabled) override;
    void TrackEvent(const AttributionEvent& p_event) override;

private:
    bool _enabled = true;
};
