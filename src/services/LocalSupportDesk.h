#pragma once
// Replaces the support desk by a page of common questions and a popup that asks for a rating. It sends nothing, so the support never
// replies.
#include "engine/object/Component.h"
#include "engine/platform/SupportDesk.h"

class LocalSupportDesk : public SupportDesk
{
public:
    int m_unread = 0; ///< unread messages; the cached number is updated when the game asks

    void Install(const std::string& p_apiKey, const std::string& p_domain, const std::string& p_appId,
                 const std::map<std::string, std::string>& p_options) override;
    void SetUserIdentifier(const std::string&) override {}
    void RegisterDeviceToken(const std::string& p_deviceToken) override;
    void RegisterForPush(const std::string& p_registrationId) override;
    void ShowFAQ() override;
    void ShowRateAlert(const std::string& p_storePage) override;
    int CachedNotificationCount() const override { return _cachedCount; }
    void RequestNotificationCount() override;

private:
    std::string _receiver; ///< name of the scene object that gets the answers
    int _cachedCount = 0;
};

/// The popup that asks for a rating. Closed without a choice, its result is kClosed.
class RateAlert : public Component
{
public:
    std::string m_result = SupportDesk::kClosed;

    /// Closes the popup with this result.
    void Choose(const std::string& p_result);

private:
    BOOST_DESCRIBE_CLASS(RateAlert, (Component), (Choose), (), ())
};
