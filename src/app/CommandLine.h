#pragma once
// The options of the game's command line, for people who develop and test it.
#include <optional>
#include <string>

struct CommandLine
{
    bool m_offscreen = false;
    bool m_fast = false; ///< offscreen only: game time doesn't follow real time
    int m_width = 1280;
    int m_height = 720;
    std::string m_data;      ///< folder for the local files; empty for the device's own
    std::string m_scene;     ///< scene in place of the login scene
    std::string m_input;     ///< file with a recorded input to play
    std::string m_shot;      ///< file for the picture that is taken at the end
    std::string m_server;    ///< where the version check asks; empty for the built-in address
    std::string m_newPlayer; ///< nickname of the account that is made in place of the tutorial; empty for none
    std::string m_battle;    ///< target to attack from the camp, see AttackStage
    bool m_replay = false;   ///< watch the player's own last attack
    bool m_printWorld = false;
    bool m_premake = false; ///< keeps the pictures and sounds that this run makes; see Premade
    std::string m_until;    ///< ends the game as soon as this scene is in full view
    double m_seconds = 0;   ///< unscaled seconds after which the game ends, see Clock; 0 for no limit

    /// Reads the options. None when the game shall not start; p_message is then the help text or says what is wrong.
    static std::optional<CommandLine> Read(int p_count, const char* const* p_arguments, std::string& p_message, bool& p_isFault);
};
