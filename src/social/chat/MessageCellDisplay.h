#pragma once
// A row of the chat: a text, a notice, a shared battle or challenge with its button, or a request to join the guild. The list reuses it for
// different messages.
//
// Messages come from other players' games and may contain anything. Markup in them has no effect.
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
    Color NormalNameColor{1, 1, 1, 1};                                ///< for other players' names
    Color SpecialNameColor{232 / 255.0f, 68 / 255.0f, 7 / 255.0f, 1}; ///< for the player's name, and for texts that stand out
    Color TextNormalColor{0.5f, 0.5f, 0.5f, 1};
    Ref<Image> Background;
    std::shared_ptr<Sprite> m_backgroundSprite1, m_backgroundSprite2; ///< for even and odd rows

    void OnEnable() override;

    void UpdateCell(const ChatMessage& p_message);
    void UpdateBackground(bool p_even) const;
    /// Shows a request to join the guild, without an age.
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

    static void ChallengeHandler(const std::string& p_planId, const Value& p_reply, bool p_success);

    std::int64_t _timestamp = 0; ///< in seconds; 0 while there is no message
    bool _isSpecial = false;     ///< true for notices, and for messages that aren't from a player
    std::string _sender;
    bool _isOwn = false; ///< written by the player
    std::string _text;   ///< text to show; for shared battles and other players' challenges a key of the language table
    std::shared_ptr<Replay> _replay;
    std::string _challenge; ///< id of another player's plan; empty for all other messages
    std::string _challengeMap;

    BOOST_DESCRIBE_CLASS(MessageCellDisplay, (Component),
                         (ReplayRoot, ChallengeRoot, SenderName, Message, TimerLabel, ReplayLabel, ChallengeLabel, NormalNameColor,
                          SpecialNameColor, TextNormalColor, Background, m_backgroundSprite1, m_backgroundSprite2, LaunchReplay,
                          LaunchChallenge),
                         (), ())
};
