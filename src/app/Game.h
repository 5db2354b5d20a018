#pragma once
// The running game: the engine put together, the first scene, and the frame loop.
#include "app/CommandLine.h"
#include "engine/input/InputRecording.h"
#include "engine/object/World.h"

class Game
{
public:
    explicit Game(const CommandLine& p_options);
    /// Runs until the window is closed or the time is over. The process's exit status: 0 when no error was logged.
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
    std::shared_ptr<Object> _newPlayer; ///< makes his account
    double _lastFrame = 0;
};
