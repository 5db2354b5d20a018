#pragma once
// A message of the chat: what a player wrote, a notice of the guild in the player's language, a shared battle or a challenge
// with its button. The chat's list fills it again and again.
//
// Messages are made by other players' games. One that can't be read is shown as it stands; nothing in any is markup.
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "engine/platform/ChatService.h"

#include <memory>
#include <string>

class GuildApply;
class Image;
class Replay;
class Sprite;
class Text;
class Value;

class MessageCellDisplay : public Component
{
public:
    // Each may be absent.
    Ref<SceneObject> ReplayRoot;    ///< the button that opens a shared battle
    Ref<SceneObject> ChallengeRoot; ///< the button that fights another player's plan
    Ref<Text> SenderName, Message, TimerLabel, ReplayLabel, ChallengeLabel;
    Color NormalNameColor{1, 1, 1, 1};                                ///< of other players' names
    Color SpecialNameColor{232 / 255.0f, 68 / 255.0f, 7 / 255.0f, 1}; ///< of the player's own, and of all that is more than words
    Color TextNormalColor{0.5f, 0.5f, 0.5f, 1};
    Ref<Image> Background;
    std::shared_ptr<Sprite> m_backgroundSprite1, m_backgroundSprite2; ///< of even and odd rows

    void OnEnable() override;

    void UpdateCell(const ChatMessage& p_message);
    void UpdateBackground(bool p_even) const;
    /// Shows a request to join the guild, which has no age.
    void UpdateWithApply(const GuildApply& p_apply);

    // Bound to the buttons.
    void LaunchReplay();
    void LaunchChallenge();

private:
    // --- Reading ---
    void ParseData(const ChatMessage& p_message);
    void ReadNotice(const Value& p_notice);
    void ReadReplay(const Value& p_data);
    void ReadChallenge(const Value& p_data);

    // --- Showing ---
    void UpdateDisplay();
    void ShowLine() const;
    void ShowSender() const;
    Routine KeepAge();

    /// The server has answered.
    static void ChallengeHandler(const std::string& p_planId, const Value& p_reply, bool p_success);

    std::int64_t _timestamp = 0; ///< in seconds; 0 while there is no message
    bool _isSpecial = false;     ///< a notice, or the administrator's
    std::string _sender;
    std::string _text; ///< for the eyes; of shared battles and challenges a key of the language table
    std::shared_ptr<Replay> _replay;
    std::string _challenge; ///< the plan of another player; empty: none
    std::string _challengeMap;

    BOOST_DESCRIBE_CLASS(MessageCellDisplay, (Component),
                         (ReplayRoot, ChallengeRoot, SenderName, Message, TimerLabel, ReplayLabel, ChallengeLabel, NormalNameColor,
                          SpecialNameColor, TextNormalColor, Background, m_backgroundSprite1, m_backgroundSprite2, LaunchReplay,
                          LaunchChallenge),
                         (), ())
};
