#pragma once
// The running game: sets up the engine, opens the first scene and runs the frame loop.
#include "app/CommandLine.h"
#include "engine/input/InputRecording.h"
#include "engine/object/World.h"

class Game
{
public:
    /// Opens the window, or the surface for --offscreen. Call it before the constructor. Without a screen, sets the options so that the
    /// game ends by itself and leaves a picture. False, after an error message, when there can be no window.
    static bool OpenWindow(CommandLine& p_options);
    explicit Game(const CommandLine& p_options);
    /// Runs the game to its end. Returns the exit status: 0 when no error was logged.
    int Run();

private:
    void ReadEvents();
    double FrameTime();
    bool IsOver() const;
    bool IsInView(const std::string& p_scene) const;
    void SavePicture() const;

    CommandLine m_options;
    World m_world;
    InputRecording m_recording;
    std::shared_ptr<Object> _newPlayer; ///< creates the account for --new-player
    double _lastFrame = 0;
};
