#pragma once
// The one-time lessons of the game: which of them the player has completed, what each step of the tutorial gives him, and
// the short help messages that every screen may show.
//
// The server owns the list of completed keys; one that is completed here is kept even when telling the server fails.
// Messages that wait for each other live on the persistent routine host; main thread only.
#include "engine/object/Color.h"
#include "net/ParseManager.h"

#include <memory>
#include <optional>
#include <string>

class UnitData;

class Tutorial
{
public:
    /// The map of the defence plan that the tutorial gives, also of its replay.
    static constexpr const char* kMap = "MapMeadow";

    struct TutorialInfo
    {
        std::string m_text; ///< or its key; empty: none, the message keeps its own
        bool m_localize = false;
        std::optional<Color> m_textColor; ///< none: the message's own

        void Display() const;
    };

    /// Gives the player what the current step needs: units, camps, outposts, a plan. Nothing once the tutorial is done.
    static void UpdateTutorialData();

    static bool TutorialCompleted(const std::string& p_key);
    /// Once for each key. The members of p_extraParameters go along in the request.
    static void CompleteTutorial(const std::string& p_key, const RequestHandler& p_handler = {}, const Value& p_extraParameters = {});

    /// Over any screen. Animated ones fade by themselves and wait for each other, unless immediate; the others share one
    /// standing panel, which stays until somebody destroys it.
    static void DisplayInfo(const std::string& p_text, bool p_localize, const std::optional<Color>& p_color, bool p_animated,
                            bool p_immediate);
    /// At once, in red and with the sound of a refusal.
    static void DisplayError(const std::string& p_text, bool p_localize);
    /// A hero's speech bubble, which goes by itself. Without a text he says that he is ready.
    static void DisplayHeroTalk(const std::shared_ptr<UnitData>& p_unit, const std::string& p_text);
    /// Lets a message wait for its turn, unless one with the same text waits already.
    static void AddTutorialInfo(const TutorialInfo& p_info);
};
