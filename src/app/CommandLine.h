#pragma once
// What the game can be told at its start, for people who develop and test it.
#include <optional>
#include <string>

struct CommandLine
{
    bool m_offscreen = false;
    bool m_fast = false; ///< offscreen only: game time doesn't wait for the clock
    int m_width = 1280;
    int m_height = 720;
    std::string m_data;      ///< folder of the local files; empty: the device's own
    std::string m_scene;     ///< in place of the login scene
    std::string m_input;     ///< a recorded input to play
    std::string m_shot;      ///< where the picture at the end goes
    std::string m_server;    ///< address of the version check; empty: the built-in one
    std::string m_newPlayer; ///< nickname of the account that a new player gets; empty: he plays the tutorial
    std::string m_battle;    ///< whom to attack from the camp: a stage of the campaign or a player
    bool m_replay = false;   ///< watch the player's latest replay
    bool m_printWorld = false;
    bool m_premake = false; ///< keeps what is drawn and synthesised, see Premade
    std::string m_until;    ///< ends the game as soon as this scene is in full view
    double m_seconds = 0;   ///< ends the game after so much of its time; 0: when it is closed

    /// Nothing when the game is not to start: the text for that (the help, or what is wrong) is in p_message then.
    static std::optional<CommandLine> Read(int p_count, const char* const* p_arguments, std::string& p_message, bool& p_isFault);
};
