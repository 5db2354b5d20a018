#include "world/news/NewsDisplay.h"

#include "army/UnitData.h"
#include "army/card/OptionalParts.h"
#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/util/DeviceUtils.h"
#include "core/util/Utils.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/NewObject.h"

using namespace OptionalParts;

// --- One item ---

void NewDisplay::InitNew(int p_id, const std::shared_ptr<NewObject>& p_newObject)
{
    _data = p_newObject;
    if (Background)
        Background->m_color = p_id % 2 == 0 ? NormalColor : AlternateColor;
    Write(Title, _data->m_title);
    Write(Description, _data->m_description);
    Show(Button, !_data->m_buttonName.empty() && !_data->m_buttonLink.empty());
    Write(ButtonName, _data->m_buttonName);
    const double age = Quorvel::Utils::TimestampDouble(true) - static_cast<double>(_data->m_publishedTime);
    Write(DateLabel,
          Quorvel::LanguageManager::GetStringForKey("defenselog.cell.date", {{"[1]", TimerDisplay::StringForTime(age, true, false)}}));
    if (const auto unit = Session::FindUnit(_data->m_iconName))
        Draw(Icon, unit->m_icon);
}

/// The address comes from outside: it may lead to the web, and nowhere else.
void NewDisplay::OnButtonClick()
{
    const std::string& address = _data->m_buttonLink;
    if (address.starts_with("https://") || address.starts_with("http://"))
        Quorvel::Utils::OpenURL(address);
    else
        Log::Warning("The address of a news item is not of the web and is not opened: {}", address);
}

// --- The list ---

void NewPopupDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateList();
}

void NewPopupDisplay::UpdateList()
{
    if (!CellParent || !m_cell)
        return;
    for (const auto& cell : CellParent->Children())
        Destroy(cell.get());
    int index = 0;
    for (const auto& item : std::vector(Session::News()))
        Instantiate(*m_cell, CellParent.Get()).GetComponent<NewDisplay>()->InitNew(index++, item);
}

void NewPopupDisplay::OnDestroy()
{
    if (Session::News().empty())
        return;
    User& user = *Session::UserCurrent();
    user.SetLastNewRead(Session::News().front()->PublishedTime());
    user.SaveUserPref();
    Session::UpdateUnreadNews();
}

// --- The badge ---

void NewsBadgeDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void NewsBadgeDisplay::UpdateDisplay()
{
    const int unread = Session::UnreadNews();
    Write(NotificationBadgeCount, std::to_string(unread));
    if (NotificationBadgeCount)
        NotificationBadgeCount->SetEnabled(unread > 0);
    if (NotificationBadge)
        NotificationBadge->SetEnabled(unread > 0);
}
