/*
 * Answers in place of the library: sessions succeed, and events do unless m_failures says
 * otherwise. SetAppKey must come first, as it names the object that gets the answers.
 */
#include "engine/platform/PublisherSdk.h"

#include "engine/object/Json.h"
#include "engine/platform/ServiceCalls.h"

std::shared_ptr<PublisherSdk> PublisherSdk::MakeOwn()
{
    return std::make_shared<LocalPublisherSdk>();
}

void LocalPublisherSdk::SetAppKey(const std::string&, const Ref<SceneObject>& p_callback)
{
    _callback = p_callback;
}

void LocalPublisherSdk::StartSession(bool)
{
    Answer("_onStartSession", "local");
}

void LocalPublisherSdk::FireEvent(const std::string& p_name, const std::string& p_contents, int p_retryCount)
{
    // With m_failures at 2, the next two events fail and the third succeeds.
    if (m_failures <= 0)
        return Answer("_onFireEvent", "");
    --m_failures;
    // The game passes this count back unchanged: if it didn't grow here, the game would try for ever.
    Answer("_onFireEventFail",
           WriteJson(Value::Of({{"error", 1}, {"contents", p_name}, {"others", p_contents}, {"retryCount", p_retryCount + 1}})));
}

void LocalPublisherSdk::Log(const std::string& p_tag, const std::string& p_line)
{
    ServiceCalls::Note(p_tag + " " + p_line);
}

// Keeps p_message as a bare pointer until the answer, so it must be a literal. The receiver is the
// one set at the time of the call.
void LocalPublisherSdk::Answer(const char* p_message, const std::string& p_text) const
{
    ServiceCalls::AnswerLater(
        [callback = _callback, p_message, p_text]
        {
            const Value text = p_text;
            if (callback)
                callback->SendMessage(p_message, {&text, 1});
        });
}
