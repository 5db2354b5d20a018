#pragma once
// The one-time lessons of the game: which of them the player has completed, what each step of the tutorial gives, and the short help
// messages that every screen may show.
//
// The server owns the list of completed keys, but a key completed here counts at once, even when the request fails. Main thread only.
#include "engine/object/Color.h"
#include "net/ParseManager.h"

#include <memory>
#include <optional>
#include <string>

class UnitData;

class Tutorial
{
public:
    /// The map of the tutorial's defence plan and of its replay.
    static constexpr const char* kMap = "MapMeadow";

    struct TutorialInfo
    {
        std::string m_text; ///< the text, or its key; empty to keep the label as it is
        bool m_localize = false;
        std::optional<Color> m_textColor; ///< none to keep the label's colour

        void Display() const;
    };

    /// Sets what the player has in the current step, such as units, camps and money. Does nothing once the tutorial is done.
    static void UpdateTutorialData();

    static bool TutorialCompleted(const std::string& p_key);
    /// Marks the step as completed, publishes the change and tells the server, with the members of `p_extraParameters`. Does nothing for a
    /// completed step.
    static void CompleteTutorial(const std::string& p_key, const RequestHandler& p_handler = {}, const Value& p_extraParameters = {});

    /// Shows a message over any screen. Animated ones disappear by themselves and wait for each other, unless `p_immediate`. The others
    /// share one panel, which stays until it is destroyed.
    static void DisplayInfo(const std::string& p_text, bool p_localize, const std::optional<Color>& p_color, bool p_animated,
                            bool p_immediate);
    /// Shows a message at once, in red and with the sound of a refusal.
    static void DisplayError(const std::string& p_text, bool p_localize);
    /// Shows a hero's speech bubble, which disappears by itself. Without a text, the hero says that the squad is ready.
    static void DisplayHeroTalk(const std::shared_ptr<UnitData>& p_unit, const std::string& p_text);
    /// Queues a message, unless one with the same text waits already. Only DisplayInfo starts to show the queue.
    static void AddTutorialInfo(const TutorialInfo& p_info);
    /// Empties the queue; the present message stays until its time is up.
    static void ForgetMessages();
};
