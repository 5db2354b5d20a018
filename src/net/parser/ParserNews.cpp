/*
 * Replaces the session's news by the valid items of a reply, then announces the change.
 */
#include "net/parser/ParserNews.h"

#include "core/event/NotificationSystem.h"
#include "events/SessionEvents.h"
#include "session/SessionState.h"
#include "world/NewObject.h"

void ParserNews::news(const Value& p_response, const RequestHandler& p_listener)
{
    if (!p_response.Has("news"))
    {
        p_listener(p_response, false);
        return;
    }
    // Comes after the check for "news", so a failed reply keeps the old items.
    Session::ClearNews();
    for (const Value& item : p_response["news"].Items())
        if (item.IsDictionary() && NewObject::DictionaryIsValid(item))
            Session::AddNew(std::make_shared<NewObject>(item));
    NotificationSystem::Publish(NewsUpdatedEvent());
    p_listener(p_response, true);
}
