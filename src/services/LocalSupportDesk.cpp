/*
 * Notes requests in ServiceCalls and opens local popups for questions and ratings. Answers go as
 * messages to the scene object whose name Install took from its options, so Install has to run
 * before a request that expects an answer. The unread count is answered on request, a rating only
 * when its popup closes.
 */
#include "services/LocalSupportDesk.h"

#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/platform/ServiceCalls.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// The receiver is looked up by name when the answer is delivered, not now; if no such object
// exists then, the answer is dropped. The two strings are copied into the callback, but p_message
// is kept as a bare pointer, so it must outlive the wait, as a literal does.
void Answer(const std::string& p_receiver, const char* p_message, const std::string& p_text)
{
    ServiceCalls::AnswerLater(
        [p_receiver, p_message, p_text]
        {
            const Value text = p_text;
            if (SceneObject* const object = World::Current().Find(p_receiver))
                object->SendMessage(p_message, {&text, 1});
        });
}
} // namespace

void LocalSupportDesk::Install(const std::string&, const std::string&, const std::string&,
                               const std::map<std::string, std::string>& p_options)
{
    ServiceCalls::Note("support desk: installed");
    if (const auto receiver = p_options.find(kReceiver); receiver != p_options.end())
        _receiver = receiver->second;
}

void LocalSupportDesk::RegisterDeviceToken(const std::string&)
{
    ServiceCalls::Note("support desk: device token");
}

void LocalSupportDesk::RegisterForPush(const std::string&)
{
    ServiceCalls::Note("support desk: push registration");
}

void LocalSupportDesk::ShowFAQ()
{
    ServiceCalls::Note("support desk: questions");
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupSupport"), BlurMode::Normal, false, false);
}

void LocalSupportDesk::ShowRateAlert(const std::string&)
{
    ServiceCalls::Note("support desk: rate the game");
    SceneObject* const window = PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupRate"), BlurMode::NoBlur, false, false);
    if (!window)
        return;
    // The handler has its own copy of the receiver's name and doesn't need this desk. It reads
    // m_result only on closing, so it gets the player's choice or, without one, the initial
    // kClosed.
    window->GetComponent<Popup>()->OnClose.Add(
        [receiver = _receiver, alert = Share(*window->GetComponent<RateAlert>())]
        {
            ServiceCalls::Note("support desk: " + alert->m_result);
            Answer(receiver, "alertToRateAppAction", alert->m_result);
        });
}

void LocalSupportDesk::RequestNotificationCount()
{
    ServiceCalls::Note("support desk: unread messages");
    // The cached number is new at once, before the answer reaches the receiver.
    _cachedCount = m_unread;
    Answer(_receiver, "didReceiveNotificationCount", std::to_string(m_unread));
}

void RateAlert::Choose(const std::string& p_result)
{
    // Must be set before Close, because the handler of OnClose reads it.
    m_result = p_result;
    GetComponent<Popup>()->Close();
}
