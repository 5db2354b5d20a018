/*
 * Turns a chat message into the contents of a reusable row, and runs the buttons of shared battles
 * and challenges. UpdateCell clears what the previous message left, ParseData decides from the
 * message's data what it is, and UpdateDisplay shows the result. The readers only fill fields such
 * as _text, _replay and _challenge, from which ShowLine picks the text and colour. KeepAge
 * rewrites the age until the row is refilled or hidden. LaunchChallenge puts a stage into Session
 * before its request, and ChallengeHandler either starts that battle or takes the stage out again.
 */
#include "social/chat/MessageCellDisplay.h"

#include "army/Army.h"
#include "base/view/TimerDisplay.h"
#include "battle/flow/BattleReward.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/Json.h"
#include "engine/object/PlainText.h"
#include "engine/ui/text/Characters.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayRequester.h"
#include "presentation/camera/CameraFade.h"
#include "session/Session.h"
#include "social/Guild.h"
#include "social/GuildApply.h"
#include "social/chat/ChatSystem.h"
#include "start/ErrorDisplay.h"
#include "world/Map.h"
#include "world/PVPStage.h"

#include <boost/algorithm/string/replace.hpp>

using OptionalParts::Show;
using OptionalParts::Write;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

namespace
{
constexpr int kYoung = 60;                ///< seconds during which no age is shown
constexpr float kAgePeriod = 30;          ///< seconds between updates of the age
constexpr std::size_t kMostLetters = 500; ///< longer messages are cut, so that none fills the whole window
constexpr float kChallengeFade = 0.2f;

std::string MapName(const std::string& p_nameKey)
{
    // The key may come from another player's message, so an unknown map gives an empty name.
    const auto map = Session::FindMap(p_nameKey);
    return map ? LanguageManager::GetStringForKey(map->m_nameKey) : "";
}
} // namespace

void MessageCellDisplay::UpdateCell(const ChatMessage& p_message)
{
    // From milliseconds to the seconds that KeepAge compares with: 90000 becomes 90.
    _timestamp = p_message.m_createdAt / 1000;
    _isSpecial = p_message.m_kind != ChatMessage::Kind::User;
    _sender = p_message.m_senderName;
    _isOwn = p_message.m_senderId == AuthenticationSystem::UserID(); // the name may have changed
    _text = PlainText(p_message.m_text);
    // The row is reused, so without these resets the button of an earlier message would stay on an
    // ordinary one.
    _replay = nullptr;
    _challenge.clear();
    _challengeMap.clear();
    if (!_isSpecial)
        ParseData(p_message);
    UpdateDisplay();
}

// --- Reading ---

void MessageCellDisplay::ParseData(const ChatMessage& p_message)
{
    if (p_message.m_data.empty())
        return;
    if (p_message.m_data == ChatSystem::NoticeMarker())
        return ReadNotice(ReadJson(p_message.m_text).m_value);
    const Value data = ReadJson(p_message.m_data).m_value;
    const ChatMessageType type = ChatSystem::ReadType(data);
    if (type == ChatMessageType::shareReplay)
        ReadReplay(data["data"]);
    else if (type == ChatMessageType::challenge)
        ReadChallenge(data["data"]);
}

void MessageCellDisplay::ReadNotice(const Value& p_notice)
{
    if (!p_notice.IsDictionary())
        return;
    _isSpecial = true;
    // Emptied before the type is checked, so that a notice of an unknown type shows a blank line
    // and not its JSON.
    _text.clear();
    const ChatMessageType type = ChatSystem::ReadType(p_notice);
    if (type < ChatMessageType::join || type > ChatMessageType::kick)
        return;
    // The name of the type ends the key, so join reads "faction.chat.join". The check above relies
    // on the notice types standing together in ChatMessageType, from join to kick; a new one needs
    // a place between them and a text under its name.
    _text = LanguageManager::GetStringForKey(std::string("faction.chat.") + boost::describe::enum_to_string(type, ""));
    const auto fill = [&](const char* p_place, const char* p_key, const auto& p_write)
    {
        if (p_notice.Has(p_key))
            boost::algorithm::replace_all(_text, p_place, p_write(p_notice[p_key].ToText()));
    };
    const auto name = [](const std::string& p_nick) { return PlainText(p_nick); };
    fill("[FACTION_RANK]", "rank", [](const std::string& p_rank) { return Guild::GetPermissionRankLocalized(p_rank); });
    fill("[TARGET_NAME]", "target", name);
    fill("[SENDER_NAME]", "sender", name);
}

void MessageCellDisplay::ReadReplay(const Value& p_data)
{
    // The summary is JSON inside a JSON string, hence the second parse. If it isn't valid, _replay
    // stays null and the message is shown as ordinary text.
    const Value summary = ReadJson(p_data.AsText()).m_value;
    if (Replay::DictionaryIsValid(summary))
        _replay = std::make_shared<Replay>(summary);
}

void MessageCellDisplay::ReadChallenge(const Value& p_data)
{
    if (!p_data.Has("battle_plan_id") || !p_data.Has("map_name_key"))
        return;
    _challengeMap = p_data["map_name_key"].ToText();
    // The player's own challenge leaves _challenge empty, so it gets no button. Its text must be
    // complete here, because ShowLine fills in the map only for other players' challenges.
    if (_isOwn)
        _text = LanguageManager::GetStringForKey("challenge.chat.selfmessage", {{"[MAP]", MapName(_challengeMap)}});
    else
        _challenge = p_data["battle_plan_id"].ToText();
}

// --- Showing ---

void MessageCellDisplay::UpdateDisplay()
{
    Show(ReplayRoot, _replay != nullptr);
    Show(ChallengeRoot, !_challenge.empty());
    ShowLine();
    ShowSender();
    // Each refill would otherwise add one more KeepAge loop to the row. A row that isn't running
    // now gets its loop from OnEnable.
    StopAllRoutines();
    if (IsRunning())
        StartRoutine(KeepAge());
}

void MessageCellDisplay::ShowLine() const
{
    std::string line = _text;
    if (_replay)
    {
        const std::string map = _replay->m_map ? MapName(_replay->m_map->m_nameKey) : "";
        Write(ReplayLabel, LanguageManager::GetStringForKey("replay.chat.button", {{"[MAP]", map}}));
        line = LanguageManager::GetStringForKey(_text, {{"[MAP]", map}, {"[PLAYER1]", PlainText(_replay->m_userActiveName)}});
    }
    else if (!_challenge.empty())
    {
        const std::string map = MapName(_challengeMap);
        Write(ChallengeLabel, LanguageManager::GetStringForKey("challenge.chat.button", {{"[MAP]", map}}));
        line = LanguageManager::GetStringForKey(_text, {{"[MAP]", map}});
    }
    // Cut after the map and name are filled in, so that the limit holds for the text as shown.
    Write(Message, std::string(Characters::First(line, kMostLetters)));
    if (Message)
        Message->m_color = _isSpecial || _replay || !_challenge.empty() ? SpecialNameColor : TextNormalColor;
}

void MessageCellDisplay::ShowSender() const
{
    if (!SenderName)
        return;
    // _isSpecial stays false for shared battles and challenges, so these keep their sender's name
    // although ShowLine gives them the special colour.
    SenderName->Owner().SetActive(!_isSpecial);
    SenderName->m_text = _isOwn ? LanguageManager::GetStringForKey("chat.you") : PlainText(_sender);
    SenderName->m_color = _isOwn ? SpecialNameColor : NormalNameColor;
}

void MessageCellDisplay::UpdateBackground(bool p_even) const
{
    OptionalParts::Draw(Background, p_even ? m_backgroundSprite1 : m_backgroundSprite2);
}

void MessageCellDisplay::UpdateWithApply(const GuildApply& p_apply)
{
    // Doesn't touch _timestamp. It is 0 in a cell that has only shown requests, so OnEnable starts
    // no loop that would write an age into the emptied label.
    Write(SenderName, PlainText(p_apply.Nick()));
    Write(TimerLabel, "");
    Write(Message, LanguageManager::GetStringForKey("faction.chat.asks"));
    if (Message)
        Message->m_color = SpecialNameColor;
}

/// Restarts the updates of the age, which stop while the row is hidden.
void MessageCellDisplay::OnEnable()
{
    if (_timestamp > 0)
        StartRoutine(KeepAge());
}

Routine MessageCellDisplay::KeepAge()
{
    for (;;)
    {
        const auto age = Quorvel::Utils::Timestamp(true) - _timestamp;
        // An age of 60 leaves the label empty, 61 is the first to show. As the loop wakes every 30
        // seconds, a row filled at age 50 gets its label at about 80. A timestamp ahead of the
        // clock gives a negative age and also an empty label.
        Write(TimerLabel, age <= kYoung
                              ? ""
                              : LanguageManager::GetStringForKey(
                                    "defenselog.cell.date", {{"[1]", TimerDisplay::StringForTime(static_cast<double>(age), true, true)}}));
        co_await Seconds(kAgePeriod);
    }
}

// --- The buttons ---

void MessageCellDisplay::LaunchReplay()
{
    if (_replay && !CameraFade::Loading())
        ReplayRequester::RequestReplayDetails(_replay);
}

void MessageCellDisplay::LaunchChallenge()
{
    if (_challenge.empty() || CameraFade::Loading())
        return; // after two quick taps, the second answer would start the battle over
    CameraFade::StartFade(FadeMode::Out, true, kChallengeFade);
    // Must be set before the request goes out, because ChallengeHandler starts the battle only if
    // Session still has one.
    Session::SetBattleCurrent(std::make_shared<PVPStage>(0, "", _challenge, std::make_shared<BattleReward>(), Price()));
    // The cell may show another message when the reply arrives.
    RequestManager::BatchEvent("challenge_start_battle", Value::Of({{"battle_plan_id", _challenge}}),
                               [planId = _challenge](const Value& p_reply, bool p_success)
                               { ChallengeHandler(planId, p_reply, p_success); });
    RequestManager::BatchSend();
}

void MessageCellDisplay::ChallengeHandler(const std::string& p_planId, const Value& p_reply, bool p_success)
{
    const auto opponent = Session::OpponentArmyCurrent();
    // A reply that reports success but leaves no battle, opponent or map is handled like a
    // failure.
    if (p_success && Session::BattleCurrent() && opponent && opponent->m_map)
    {
        opponent->m_id = p_planId;
        return Session::StartChallenge();
    }
    // A failure without a code, or with Outdated, opens no popup here; the screen just fades back
    // in.
    if (const auto code = Reading::TryInteger(p_reply, "code"); code && *code != FailureCode::Outdated)
        ErrorDisplay::DisplayPopupError(p_reply, false);
    CameraFade::StartFade(FadeMode::In, true, kChallengeFade);
    // Takes back the stage that LaunchChallenge set, so that no battle stays current after a
    // failure.
    Session::SetBattleCurrent(nullptr);
}
