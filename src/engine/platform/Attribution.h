#pragma once
// The attribution service: it tells the makers which advertisement has brought a player, from a few tracked events.
#include "engine/platform/OutsideService.h"

#include <map>
#include <memory>
#include <string>

struct AttributionEvent
{
    std::string m_name;  ///< for people; the service knows the event by its token
    std::string m_token; ///< never log it
    std::map<std::string, std::string> m_callbackParameters;
    double m_revenue = 0;
    std::string m_currencyCode; ///< of the revenue; empty without one
};

class Attribution : public OutsideService<Attribution>
{
public:
    virtual ~Attribution() = default;

    /// Once more whenever the game has another server.
    virtual void Start(const std::string& p_environment) = 0;
    /// While it is off, it drops what it is told.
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
