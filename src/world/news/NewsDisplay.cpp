/*
 * Fills the news list and the unread badge from the session's news. The list and the badge each
 * subscribe in Start and then draw once themselves, so that news which came before they existed is
 * shown too. When the list goes away, it stores how far the user has read, and the session counts
 * the unread items again.
 */
#include "world/news/NewsDisplay.h"

#include "army/UnitData.h"
#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/util/DeviceUtils.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/NewObject.h"

using namespace OptionalParts;

// --- One item ---

void NewDisplay::InitNew(int p_id, const std::shared_ptr<NewObject>& p_newObject)
{
    _data = p_newObject;
    // Rows count from 0, so rows 0 and 2 get NormalColor and rows 1 and 3 get AlternateColor.
    if (Background)
        Background->m_color = p_id % 2 == 0 ? NormalColor : AlternateColor;
    Write(Title, _data->m_title);
    Write(Description, _data->m_description);
    Show(Button, !_data->m_buttonName.empty() && !_data->m_buttonLink.empty());
    Write(ButtonName, _data->m_buttonName);
    // The label tells the time since publication: published at 1000 and shown at 4600 gives an age
    // of 3600.
    const double age = Quorvel::Utils::TimestampDouble(true) - static_cast<double>(_data->m_publishedTime);
    Write(DateLabel,
          Quorvel::LanguageManager::GetStringForKey("defenselog.cell.date", {{"[1]", TimerDisplay::StringForTime(age, true, false)}}));
    // A name that matches no unit leaves the template's own picture in place.
    if (const auto unit = Session::FindUnit(_data->m_iconName))
        Draw(Icon, unit->m_icon);
}

void NewDisplay::OnButtonClick()
{
    Quorvel::Utils::OpenWebPage(_data->m_buttonLink);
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
    // Walks a copy, so that a change to the session's news while cells are created can't
    // invalidate the loop.
    for (const auto& item : std::vector(Session::News()))
        Instantiate(*m_cell, CellParent.Get()).GetComponent<NewDisplay>()->InitNew(index++, item);
}

void NewPopupDisplay::OnDestroy()
{
    // front() below needs at least one item. With no news, the stored time stays as it was.
    if (Session::News().empty())
        return;
    User& user = *Session::UserCurrent();
    // The first item's time stands for the whole list, which relies on the newest item coming
    // first.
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
