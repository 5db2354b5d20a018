#pragma once
// Messages that the device shows by itself after some time, also while the game is closed.
#include "engine/object/Color.h"
#include "engine/platform/OutsideService.h"

#include <memory>
#include <string>
#include <vector>

struct LocalNotification
{
    int m_id = 0; ///< from LocalNotifications::NewId
    std::string m_title;
    std::string m_text;
    int m_delay = 0; ///< whole seconds from now, above 0
    Color m_color;   ///< accent colour
};

class LocalNotifications : public OutsideService<LocalNotifications>
{
public:
    virtual ~LocalNotifications() = default;

    virtual int NewId() = 0;
    virtual void Schedule(const LocalNotification& p_notification) = 0;
    virtual void CancelAll() = 0;
    virtual void RemoveShown() = 0; ///< removes the shown messages that the player has not touched

    static std::shared_ptr<LocalNotifications> MakeOwn();
};

/// A stand-in that shows nothing: it logs the notifications and keeps them for tests.
class KeptNotifications : public LocalNotifications
{
public:
    std::vector<LocalNotification> m_scheduled;

    int NewId() override { return ++_lastId; }
    void Schedule(const LocalNotification& p_notification) override;
    void CancelAll() override { m_scheduled.clear(); }
    void RemoveShown() override {}

private:
    int _lastId = 0;
};
