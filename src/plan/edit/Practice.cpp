#include "plan/edit/Practice.h"

#include "army/Army.h"
#include "core/event/NotificationSystem.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/Json.h"
#include "net/RequestManager.h"
#include "session/Session.h"
#include "session/User.h"
#include "social/chat/ChatSystem.h"
#include "start/AutoLogout.h"
#include "world/Map.h"

using Quorvel::RequestManager;

namespace
{
constexpr float kChatOpening = 0.5f; ///< seconds until the chat room is open

/// Posts the challenge in the guild's room. Doesn't open that room, because the player may be writing in the other one.
void Post(const Army& p_plan, const Map& p_map)
{
    NotificationSystem::Publish(ChallengeEvent{p_map.m_nameKey});
    const Value data = Value::Of({{"battle_plan_id", p_plan.m_id}, {"map_name_key", p_map.m_nameKey}});
    const std::string message = WriteJson(Value::Of({{"type", "challenge"}, {"data", data}}));
    ChatSystem::SendMessage("challenge.chat.message", message, ChatType::GuildChatType);
}
} // namespace

void Practice::Start()
{
    OptionalParts::Show(m_practiceButton, Session::State() == UserState::EditingPassive);
}

void Practice::Update()
{
    OptionalParts::Show(m_challengeButton, CanChallenge());
}

bool Practice::CanChallenge() const
{
    const auto& plan = Session::PlanEdited();
    return Session::IsGuildChatAvailable() && plan && !plan->m_id.empty() && !plan->m_squads.empty();
}

void Practice::StartPractice()
{
    if (!Session::UserCurrent()->IsTutorialDone())
        return; // the lessons have battles of their own
    Session::StartPractice();
}

void Practice::ShareChallenge()
{
    if (!CanChallenge())
        return;
    ChatSystem::DisplayChat(ChatType::GuildChatType);
    CallLater("SendChallenge", kChatOpening);
}

void Practice::SendChallenge()
{
    const auto& plan = Session::PlanEdited();
    const auto map = Session::MapCurrent();
    if (!CanChallenge() || !map)
        return;
    // The guild fights the plan that the server has. Until its reply, the player may leave the editor or the guild. When the session starts
    // over meanwhile, the plan is gone.
    const auto saved = [plan = Ref(*plan), map](const Value&, bool p_success)
    {
        if (p_success && plan && Session::IsGuildChatAvailable())
            Post(*plan, *map);
    };
    RequestManager::BatchEvent("user_zerkavons_update", plan->JSON(true, 0, false), AutoLogout::TellFailure(saved));
    RequestManager::BatchSend();
}
