#include "plan/edit/Practice.h"

#include "army/Army.h"
#include "army/AutoSaveSystem.h"
#include "core/event/NotificationSystem.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/Json.h"
#include "session/Session.h"
#include "session/User.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/GameChat.h"
#include "world/Map.h"

namespace
{
constexpr float kChatOpening = 0.5f; ///< seconds until the chat room is open
constexpr float kSaving = 0.5f;      ///< seconds until the next look at a plan that isn't saved yet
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
    AutoSaveSystem::TriggerSave();
    ChatSystem::DisplayChat(ChatType::GuildChatType);
    CallLater("SendChallenge", kChatOpening);
}

void Practice::SendChallenge()
{
    const auto& plan = Session::PlanEdited();
    const auto map = Session::MapCurrent();
    if (!CanChallenge() || !map)
        return;
    if (plan->NeedsSave()) // the guild fights the plan that the server has
    {
        AutoSaveSystem::TriggerSave();
        return CallLater("SendChallenge", kSaving);
    }
    NotificationSystem::Publish(ChallengeEvent{map->m_nameKey});
    if (GameChat::currentChatType != ChatType::GuildChatType) // the player has looked at "Everybody" meanwhile, where nobody could see it
        ChatSystem::DisplayChat(ChatType::GuildChatType);
    const Value data = Value::Of({{"battle_plan_id", plan->m_id}, {"map_name_key", map->m_nameKey}});
    ChatSystem::SendMessage("challenge.chat.message", WriteJson(Value::Of({{"type", "challenge"}, {"data", data}})));
}
